#include <QBackingStore>
#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QIcon>
#include <QInputMethod>
#include <QKeyEvent>
#include <QPainter>
#include <QScreen>
#include <QTimer>
#include <QWindow>

#include <algorithm>
#include <clocale>
#include <cmath>
#include <cstdio>

#include "stage/app.h"
#include "stage/controls/text_input.h"
#include "stage/font.h"
#include "stage/paint/commands.h"
#include "stage/png.h"
#include "stage/qt/audio.h"
#include "stage/qt/handheld.h"

namespace stage {

namespace {

constexpr QSize desktopSize{1280, 800};
constexpr int bars = 80;          // px: a title bar's, and panels', of which Wayland tells nothing
constexpr double mostBehind = 2;  // ticks that may be made up for after a delay
constexpr double notch = 80;      // px that one notch of a wheel scrolls
constexpr double rest = 500;      // ms after which a finger that lies still is a hand...
constexpr double unrest = 20;     // ...and px that a hand at rest moves, at most
constexpr int framesUnseen = 48;  // that pass before a picture without a display

Point pointOf(QPointF p) { return {p.x(), p.y()}; }

Key::Code codeOf(int key) {
    constexpr std::pair<int, Key::Code> codes[] = {
        {Qt::Key_Back, Key::back},     {Qt::Key_Return, Key::enter},
        {Qt::Key_Enter, Key::enter},   {Qt::Key_Backspace, Key::backspace},
        {Qt::Key_Delete, Key::remove}, {Qt::Key_Left, Key::left},
        {Qt::Key_Right, Key::right},   {Qt::Key_Up, Key::up},
        {Qt::Key_Down, Key::down},     {Qt::Key_PageUp, Key::pageUp},
        {Qt::Key_Home, Key::home},     {Qt::Key_PageDown, Key::pageDown},
        {Qt::Key_End, Key::end},       {Qt::Key_Tab, Key::tab},
        {Qt::Key_Escape, Key::escape}};
    for (const auto& [qt, code] : codes) {
        if (qt == key) return code;
    }
    return Key::character;
}

bool isWriting(const QString& text) { return !text.isEmpty() && text.front().isPrint(); }

// Without a window system the picture goes into a file.
bool hasDisplay() {
#ifdef Q_OS_LINUX
    return isHandheld || !qEnvironmentVariableIsEmpty("DISPLAY") ||
           !qEnvironmentVariableIsEmpty("WAYLAND_DISPLAY") ||
           !qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM");
#else
    return true;
#endif
}

// What a window shows as it opens: on a screen too small for it, all the room there is.
QSize firstSize(const QScreen& screen) {
    if (isHandheld) return screen.size();
    const QSize room = screen.availableSize() - QSize(0, bars);
    return desktopSize.boundedTo(room) == desktopSize ? desktopSize : room;
}

class Window : public QWindow {
public:
    explicit Window(Stage& stage) : stage(stage) {
        setProperty("inputMethodHints", 0);  // without it, Android's keyboard types nothing
        // A phone takes the app away, and may end it, without taking its focus.
        connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](auto state) {
            if (state == Qt::ApplicationSuspended) pause();
        });
        followStage();
        ticks.setTimerType(Qt::PreciseTimer);
        ticks.setSingleShot(true);
        ticks.callOnTimeout([this] { tick(); });
        clock.start();
        tick();
    }

protected:
    void resizeEvent(QResizeEvent* event) override {
        QWindow::resizeEvent(event);
        if (stage.width == width() && stage.height == height()) return;
        stage.width = width();
        stage.height = height();
        stage.run([this] { stage.onResize(); });
        requestUpdate();
    }

    void paintEvent(QPaintEvent*) override { showPicture(QRect({}, size())); }

    // Of a window that is put away nobody hears that the button is let go.
    void exposeEvent(QExposeEvent* event) override {
        QWindow::exposeEvent(event);
        if (!isExposed() && stage.isDown()) stage.cancel();
    }

    // --- The finger: the first one that holds something. A mouse counts as one.
    void touchEvent(QTouchEvent* event) override {
        event->accept();
        touched = true;
        if (event->type() == QEvent::TouchBegin) finger = -1;  // the last lift may have got lost
        if (event->type() == QEvent::TouchCancel) {
            if (finger >= 0 && stage.isDown()) stage.cancel();  // a mouse may have taken over
            finger = -1;
            return;
        }
        for (const QEventPoint& point : event->points()) {
            const Point at = pointOf(point.position());
            if (point.state() == QEventPoint::Pressed && isNext(at)) finger = point.id();
            if (point.id() != finger) continue;
            if (point.state() == QEventPoint::Pressed) press(at);
            if (point.state() == QEventPoint::Updated) stage.move(at);
            if (point.state() == QEventPoint::Released) {
                if (stage.isDown()) stage.release(at);
                stage.leave();  // unlike a mouse, it is over nothing then
                finger = -1;
            }
        }
        afterInput();
    }

    void mousePressEvent(QMouseEvent* event) override {
        if (event->button() != Qt::LeftButton) return;
        finger = -1;  // the newest press counts
        press(pointOf(event->position()));
        afterInput();
    }
    void mouseMoveEvent(QMouseEvent* event) override {
        if (finger >= 0) return;  // what a finger holds stays there
        // The button was let go outside of the window, unheard.
        if (stage.isDown() && !(event->buttons() & Qt::LeftButton)) stage.cancel();
        stage.move(within(event->position()));
        afterInput();
    }
    void mouseReleaseEvent(QMouseEvent* event) override {
        if (event->button() != Qt::LeftButton || finger >= 0 || !stage.isDown()) return;
        stage.release(within(event->position()));
        afterInput();
    }
    // What a mouse dragged out of the window could never be taken again: it stays at the edge.
    Point within(QPointF p) const {
        if (!stage.dragged()) return pointOf(p);
        return {std::clamp(p.x(), 0.0, stage.width), std::clamp(p.y(), 0.0, stage.height)};
    }

    void wheelEvent(QWheelEvent* event) override {
        // A touch pad tells px, a mouse its notches, of 15 degrees and 120 units each. X11's px
        // are units of the driver's own.
        const bool inPixels =
            !event->pixelDelta().isNull() && QGuiApplication::platformName() != "xcb";
        const double px =
            inPixels ? event->pixelDelta().y() : event->angleDelta().y() * notch / 120;
        // The window may have come under a mouse that rests.
        if (!stage.isDown()) stage.move(pointOf(event->position()));
        stage.wheel(-px);
        requestUpdate();
    }

    // --- Keys
    void keyPressEvent(QKeyEvent* event) override {
        if (event->key() == Qt::Key_F11) {  // the whole screen, for a projector
            if (!isRepeated(*event)) toggleFullScreen();
            return;
        }
        // A held Back key closes the simulation, and not the app after it.
        if (event->key() != Qt::Key_Back || !isRepeated(*event)) taken = key(*event, true);
        event->setAccepted(taken);
    }
    void keyReleaseEvent(QKeyEvent* event) override {
        if (!event->isAutoRepeat()) event->setAccepted(key(*event, false));
        released = event->timestamp();
    }

    // A closed window loses the focus only when nobody hears it any more.
    void closeEvent(QCloseEvent* event) override {
        pause();
        QWindow::closeEvent(event);
    }

    bool event(QEvent* event) override {
        switch (event->type()) {
            case QEvent::UpdateRequest:
                showPicture({});
                return true;
            case QEvent::MouseButtonPress:
            case QEvent::MouseMove:
            case QEvent::MouseButtonRelease:
                // Windows tells each touch once more, as a mouse's; some screens' only so.
                if (touched &&
                    static_cast<QMouseEvent&>(*event).source() == Qt::MouseEventSynthesizedBySystem)
                    return true;
                break;
            case QEvent::Leave:
                if (!stage.isDown()) stage.leave();
                break;
            case QEvent::FocusOut:
                pause();
                break;
            case QEvent::InputMethodQuery:
                answer(static_cast<QInputMethodQueryEvent&>(*event));
                return true;
            case QEvent::InputMethod:
                type(static_cast<QInputMethodEvent&>(*event));
                return true;
            default:
                break;
        }
        return QWindow::event(event);
    }

private:
    // Whether a finger that comes down there counts from now on. A hand may rest on the board: on
    // nothing, or on a list or a landscape, where it lies still until a finger takes something.
    bool isNext(Point at) const {
        if (finger < 0 || !stage.root().isPressed()) return true;
        const Point way = stage.finger() - pressedAt;
        return now() - pressedSince > rest && std::hypot(way.x, way.y) < unrest && stage.under(at);
    }

    double now() const { return double(clock.nsecsElapsed()) / 1e6; }  // ms

    void pause() {
        stage.run([this] { stage.onPause(); });
    }

    // Paints the picture, and brings to the screen what has changed and what was `lost` there: to
    // copy all of a large one takes longer than to paint most pictures.
    void showPicture(QRegion lost) {
        const double ratio = devicePixelRatio();
        const QSize size = (QSizeF(this->size()) * ratio).toSize();
        const QRect all({}, this->size());
        const auto scaled = [](const QRectF& r, double by) {
            return QRectF(r.topLeft() * by, r.size() * by).toAlignedRect();
        };
        if (size.isEmpty() || !isExposed()) return;
        if (screen.width() != size.width() || screen.height() != size.height()) {
            screen = Pixels(size.width(), size.height());
        }
        // A new copy is empty. Wayland makes one, too, when the window gets or loses its frame, and
        // writes a new title only as a picture comes.
        if (copy.size() != all.size() || frame != frameMargins() || shown == 0) {
            copy.resize(all.size());
            frame = frameMargins();
            lost = all;
        }
        if (stage.onPicture) {
            const double part = 1 - (due - now()) * stage.framesPerSecond / 1000;
            stage.run([&] { stage.onPicture(std::clamp(part, 0.0, 1.0)); });
            requestUpdate();
            lost += QRect(0, 0, 1, 1);  // Wayland waits for the screen only after a change
        }
        const Picture picture = stage.picture(ratio);
        for (const Rect& r : painter.paint(picture, screen, 0xFF000000 | stage.background))
            lost += scaled({r.x, r.y, r.width, r.height}, 1 / ratio);
        shown = hash(picture);
        if (lost.isEmpty()) return;

        const QImage image(reinterpret_cast<const uchar*>(screen.row(0)), size.width(),
                           size.height(), QImage::Format_RGB32);
        copy.beginPaint(lost);
        QPainter onCopy(copy.paintDevice());
        onCopy.setCompositionMode(QPainter::CompositionMode_Source);
        const double zoom = std::max(ratio, 1.0);  // the toolkit's own; it never makes smaller
        onCopy.scale(1 / zoom, 1 / zoom);          // each px as it is
        for (const QRect& r : lost) {
            const QRect part = scaled(r, ratio);
            onCopy.drawImage(part.topLeft(), image, part);
        }
        onCopy.end();
        copy.endPaint();
        copy.flush(isHandheld ? all : lost);  // on Android, Qt 6.8 brings a part to another place
    }

    // Ticks are due at even distances from the first one, however long each takes.
    void tick() {
        const double begin = now(), interval = 1000 / stage.framesPerSecond;
        if (begin >= due) {
            stage.tick();
            due = std::max(due + interval, begin - mostBehind * interval);
            // A scene at rest costs the window nothing.
            if (stage.onPicture || hash(stage.picture(devicePixelRatio())) != shown)
                requestUpdate();
            followStage();
        }
        ticks.start(std::max(int(std::ceil(due - now())), 0));
    }

    // A hash of all that a picture shows.
    std::uint64_t hash(const Picture& picture) const {
        return mixed(picture.data().hash(), std::uint64_t(stage.background));
    }

    void press(Point at) {
        QGuiApplication::inputMethod()->commit();  // into the field that this press may end
        stage.press(at);
        pressedAt = at;
        pressedSince = now();
        if (field == stage.focus) field = nullptr;  // the keyboard may have been put away
    }

    // What the finger holds is shown at once, all else with the next tick.
    void afterInput() {
        if (stage.isDown()) requestUpdate();
        followStage();
    }

    // The title, the pointer and the on-screen keyboard are as the stage wants them.
    void followStage() {
        const QString name = "Kabinet", open = QString::fromStdString(stage.title),
                      all = open.isEmpty() ? name : open + " – " + name;
        if (all != title()) {  // the window manager writes it anew each time
            setTitle(all);
            shown = 0;
        }

        const Qt::CursorShape shape = stage.pointerHidden ? Qt::BlankCursor
                                      : stage.wantsHand() ? Qt::PointingHandCursor
                                                          : Qt::ArrowCursor;
        if (cursor().shape() != shape) setCursor(shape);

        if (field == stage.focus) return;
        field = stage.focus;
        QInputMethod& keyboard = *QGuiApplication::inputMethod();
        keyboard.reset();
        if (field) keyboard.setInputItemRectangle(boxOf(*field));  // to be kept in sight
        keyboard.update(Qt::ImQueryAll);
        keyboard.setVisible(field != nullptr);
    }

    void toggleFullScreen() { setWindowStates(windowStates() ^ Qt::WindowFullScreen); }

    // A held key repeats as a release and a press at one instant, not always marked as a repeat.
    bool isRepeated(const QKeyEvent& press) const {
        return press.isAutoRepeat() || press.timestamp() == released;
    }

    bool key(const QKeyEvent& event, bool pressed) {
        Key key{codeOf(event.key()), {}, pressed};
        if (key.code == Key::character) {
            if (!isWriting(event.text())) return false;
            key.text = event.text().toStdString();
        }
        stage.key(key);
        if (key.code == Key::escape && !key.taken && !isRepeated(event)) {
            if (pressed && !isHandheld && windowStates().testFlag(Qt::WindowFullScreen)) {
                toggleFullScreen();
                return true;
            }
            key.code = Key::back;  // Escape is a desktop's Back key
            stage.key(key);
        }
        if (field) QGuiApplication::inputMethod()->update(Qt::ImQueryInput);
        requestUpdate();
        return key.taken;
    }

    // --- The on-screen keyboard: it reads the field before it changes anything there.
    TextInput* typedInto() const { return dynamic_cast<TextInput*>(stage.focus); }

    static QRectF boxOf(const Item& item) {
        const Rect box = item.toScreen().mapBounds(item.ownBounds());
        return {box.x, box.y, box.width, box.height};
    }

    // The toolkit counts in UTF-16, where an emoji has two units.
    static int unitsBefore(const TextInput& input, int character) {
        const std::u32string before = characters(input.text()).substr(0, std::size_t(character));
        return int(QString::fromStdU32String(before).size());
    }
    static void mark(TextInput& input, int fromUnit, int toUnit) {
        const QString text = QString::fromStdString(input.text());
        const auto character = [&](int unit) {
            return int(text.left(std::max(unit, 0)).toStdU32String().size());
        };
        input.select(character(fromUnit), character(toUnit));
    }

    void answer(QInputMethodQueryEvent& query) {
        const TextInput* input = typedInto();
        query.setValue(Qt::ImEnabled, input != nullptr);
        if (input) {
            // Each letter comes as it is typed, none is guessed.
            Qt::InputMethodHints hints = Qt::ImhNoPredictiveText | Qt::ImhNoAutoUppercase;
            if (input->takesNumbers) hints |= Qt::ImhFormattedNumbersOnly;
            const QString text = QString::fromStdString(input->text());
            const int from = unitsBefore(*input, input->marked().first),
                      to = unitsBefore(*input, input->marked().second);
            query.setValue(Qt::ImHints, int(hints));
            query.setValue(Qt::ImSurroundingText, text);
            query.setValue(Qt::ImAnchorPosition, from);
            query.setValue(Qt::ImCursorPosition, to);
            query.setValue(Qt::ImCurrentSelection,
                           text.mid(std::min(from, to), std::abs(to - from)));
            query.setValue(Qt::ImCursorRectangle, boxOf(*input));
        }
        query.accept();
    }

    void type(QInputMethodEvent& event) {
        event.accept();
        if (TextInput* input = typedInto()) {
            const int length = event.replacementLength(),
                      from = unitsBefore(*input, input->marked().second) + event.replacementStart();
            if (length > 0) mark(*input, from, from + length);
            const auto [first, last] = input->marked();
            if (!event.commitString().isEmpty())
                stage.key({Key::character, event.commitString().toStdString()});
            else if (length > 0 && first != last)  // else it would take the letter before
                stage.key({Key::backspace, {}});
        }
        for (const QInputMethodEvent::Attribute& wanted : event.attributes()) {
            TextInput* input = typedInto();  // what was typed may have ended it
            if (input && wanted.type == QInputMethodEvent::Selection)
                mark(*input, wanted.start, wanted.start + wanted.length);
        }
        QGuiApplication::inputMethod()->update(Qt::ImQueryInput);
        requestUpdate();
    }

    Stage& stage;
    Painter painter;
    Pixels screen;
    std::uint64_t shown = 0;   // the hash of what it holds; 0: all is to be shown anew
    QBackingStore copy{this};  // that the system shows
    QMargins frame;            // how wide the window's is
    QTimer ticks;
    QElapsedTimer clock;
    double due = 0;  // ms: when the next tick is
    int finger = -1;
    Point pressedAt;
    double pressedSince = 0;      // ms
    bool touched = false;         // touches come as such
    quint64 released = -1;        // ms: when a key was last let go
    bool taken = false;           // the last key that was pressed
    const Item* field = nullptr;  // that the keyboard types into
};

}  // namespace

struct App::Own {
    Own(int& count, char** words, bool seen) : app(count, words), stage(realDevice()), seen(seen) {
        const QSize size = seen ? firstSize(*app.primaryScreen()) : desktopSize;
        stage.width = size.width();
        stage.height = size.height();
        std::setlocale(LC_NUMERIC, "C");  // the toolkit took over the system's decimal comma
    }

    QGuiApplication app;
    Stage stage;
    const bool seen;  // there is a display
};

App::App(int& count, char** words) {
    QCoreApplication::setApplicationName("kabinet");
    qputenv("QT_QPA_NO_TEXT_HANDLES", "1");  // Android's, to mark text with
    const bool seen = hasDisplay();
    if (!seen) {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        // Silences the toolkit's warnings of what such a session lacks.
        const auto silent = [](QtMsgType, const QMessageLogContext&, const QString&) {};
        qInstallMessageHandler(silent);
    }
    own = std::make_unique<Own>(count, words, seen);
}

App::~App() = default;

int App::run() {
    Stage& stage = own->stage;
    if (own->seen) {
        const std::string icon = stage.device().installFolder() + "kabinet.png";
        QGuiApplication::setWindowIcon(QIcon(QString::fromStdString(icon)));
        Window window(stage);
        if (isHandheld) {
#ifdef Q_OS_IOS
            window.showMaximized();  // beside the notch and the round corners
#else
            window.showFullScreen();
#endif
        } else {
            window.setMinimumSize({440, 250});  // half of a small or much enlarged screen
            const QSize first = firstSize(*own->app.primaryScreen());
            // A maximised window takes this size when it is made smaller: it fits the screen, too.
            window.resize(desktopSize.scaled(first, Qt::KeepAspectRatio));
            first == desktopSize ? window.show() : window.showMaximized();
        }
        return Audio::exitCode = own->app.exec();
    }
    for (int i = 0; i < framesUnseen; ++i) stage.tick();
    Pixels screen(int(stage.width), int(stage.height));
    Painter().paint(stage.picture(), screen, 0xFF000000 | stage.background);
    // Not into the temporary folder, where others may have laid a link to one of the user's files.
    const std::string folder = stage.device().storageFolder(), file = folder + "kabinet.png";
    QDir().mkpath(QString::fromStdString(folder));
    if (!savePng(screen, file)) {
        std::fprintf(stderr, "No display was found, and %s can't be written.\n", file.c_str());
        return 1;
    }
    std::printf("No display was found; this is what it would show: %s\n", file.c_str());
    return Audio::exitCode = 0;
}

}  // namespace stage
