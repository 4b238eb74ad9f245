// The app's window, worked as a window system does it, on a screen that nobody
// sees.
#include <gtest/gtest.h>

#include <QDeadlineTimer>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPointingDevice>
#include <QScreen>
#include <QThread>
#include <QTimer>
#include <QTouchEvent>
#include <QWindow>

#include <clocale>
#include <functional>

#include "stage/app.h"
#include "stage/controls/text_input.h"

namespace {

constexpr int whileAtRest = 400;  // ms: some ten ticks

class WindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("LC_ALL", "C.UTF-8");
        // Silences the warnings of what such a screen lacks.
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
        static int count = 1;
        static char name[] = "window_tests";
        static char* words[] = {name, nullptr};
        app = new stage::App(count, words);
    }
    static void TearDownTestSuite() { delete std::exchange(app, nullptr); }

    WindowTest() {
        stage::Item& root = stage::Stage::now().root();
        root.removeAll();
        ground = &root.add("ground");
        ground->art.fill(0).rect(0, 0, 2000, 2000).endFill();
        ground->onPress = [this](auto&) { ++presses; };
        ground->onRelease = [this](auto&) { ++releases; };
    }

    // Runs the app until the work has been done, after so many ms.
    void run(int after, const std::function<void(QWindow&)>& work) {
        QTimer::singleShot(after, [&] {
            work(*QGuiApplication::topLevelWindows().first());
            QCoreApplication::quit();
        });
        app->run();
    }

    static void touch(QWindow& window, QEvent::Type type, int finger, QEventPoint::State state) {
        static const auto& screen = *new QPointingDevice;  // it must not outlive the application
        QTouchEvent event(type, &screen, {}, {QEventPoint(finger, state, {50, 50}, {50, 50})});
        QCoreApplication::sendEvent(&window, &event);
    }
    static void mouse(QWindow& window, QEvent::Type type, QPointF at, Qt::MouseButton button,
                      Qt::MouseButtons held, Qt::MouseEventSource source = {}) {
        QMouseEvent event(type, at, at, at, button, held, {}, source);
        QCoreApplication::sendEvent(&window, &event);
    }

    static inline stage::App* app = nullptr;
    stage::Item* ground;
    int presses = 0, releases = 0;
};

TEST_F(WindowTest, ANewTouchCountsThoughTheLastLiftGotLost) {
    run(0, [](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchBegin, 2, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 2, QEventPoint::Released);
    });
    EXPECT_EQ(presses, 2);
    EXPECT_EQ(releases, 2);
}

TEST_F(WindowTest, TheFirstFingerThatHoldsSomethingCounts) {
    run(0, [this](QWindow& window) {
        ground->visible = false;
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);  // a hand rests there
        ground->visible = true;
        touch(window, QEvent::TouchUpdate, 2, QEventPoint::Pressed);
        touch(window, QEvent::TouchUpdate, 3, QEventPoint::Pressed);
        EXPECT_EQ(presses, 1);
        touch(window, QEvent::TouchUpdate, 2, QEventPoint::Released);
    });
}

TEST_F(WindowTest, AHandThatRestsOnWhatListensGivesWay) {
    run(0, [this](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        QThread::msleep(600);
        ground->visible = false;
        touch(window, QEvent::TouchUpdate, 2, QEventPoint::Pressed);  // to nothing
        EXPECT_EQ(releases, 0);
        ground->visible = true;
        touch(window, QEvent::TouchUpdate, 3, QEventPoint::Pressed);
        EXPECT_EQ(presses, 2);
        touch(window, QEvent::TouchUpdate, 1, QEventPoint::Released);
        EXPECT_EQ(releases, 1);
        touch(window, QEvent::TouchEnd, 3, QEventPoint::Released);
    });
    EXPECT_EQ(releases, 2);
}

TEST_F(WindowTest, OnlyAFingerLeavesWhatItLiftsFrom) {
    int leaves = 0;
    ground->onLeave = [&](auto&) { ++leaves; };
    run(0, [&](QWindow& window) {
        mouse(window, QEvent::MouseButtonPress, {50, 50}, Qt::LeftButton, Qt::LeftButton);
        mouse(window, QEvent::MouseButtonRelease, {50, 50}, Qt::LeftButton, {});
        EXPECT_EQ(leaves, 0);
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 1, QEventPoint::Released);
    });
    EXPECT_EQ(leaves, 1);
}

TEST_F(WindowTest, AButtonLetGoOutsideOfTheWindowHoldsNothing) {
    run(0, [this](QWindow& window) {
        mouse(window, QEvent::MouseButtonPress, {100, 100}, Qt::LeftButton, Qt::LeftButton);
        ground->startDrag();
        ground->onRelease = [this](auto&) { ground->stopDrag(); };
        mouse(window, QEvent::MouseMove, {120, 100}, Qt::NoButton, Qt::LeftButton);
        EXPECT_EQ(ground->x, 20);
        mouse(window, QEvent::MouseMove, {300, 100}, Qt::NoButton, Qt::NoButton);
    });
    EXPECT_EQ(ground->x, 20);
}

TEST_F(WindowTest, WhatAMouseDragsStaysInTheWindow) {
    run(0, [this](QWindow& window) {
        mouse(window, QEvent::MouseButtonPress, {100, 100}, Qt::LeftButton, Qt::LeftButton);
        ground->startDrag();
        mouse(window, QEvent::MouseMove, {-300, 9000}, Qt::NoButton, Qt::LeftButton);
        EXPECT_EQ(ground->place(), stage::Point(-100, stage::Stage::now().height - 100));
        ground->stopDrag();
        mouse(window, QEvent::MouseButtonRelease, {100, 100}, Qt::LeftButton, {});
    });
}

TEST_F(WindowTest, AWindowPutAwayHoldsNothing) {
    run(0, [this](QWindow& window) {
        mouse(window, QEvent::MouseButtonPress, {100, 100}, Qt::LeftButton, Qt::LeftButton);
        window.hide();
        QCoreApplication::processEvents();
        EXPECT_EQ(releases, 1);
    });
}

TEST_F(WindowTest, OfASkippedSecondClickNobodyHears) {
    run(0, [](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 1, QEventPoint::Released);
        stage::Stage::now().skipSecondClick();
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 1, QEventPoint::Released);
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchCancel, 1, QEventPoint::Released);
        mouse(window, QEvent::MouseButtonPress, {5, 5}, Qt::LeftButton, Qt::LeftButton);
        mouse(window, QEvent::MouseButtonRelease, {5, 5}, Qt::LeftButton, {});
    });
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(releases, 1);
    QThread::msleep(whileAtRest);  // the next test's press counts
}

TEST_F(WindowTest, AMouseTakesNothingFromAFinger) {
    run(0, [this](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        ground->startDrag();
        mouse(window, QEvent::MouseMove, {300, 100}, Qt::NoButton, Qt::NoButton);
        EXPECT_EQ(ground->x, 0);
        touch(window, QEvent::TouchEnd, 1, QEventPoint::Released);
    });
}

TEST_F(WindowTest, AFingerThatTheMouseHasFollowedTakesNothingFromIt) {
    run(0, [this](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        mouse(window, QEvent::MouseButtonPress, {100, 100}, Qt::LeftButton, Qt::LeftButton);
        EXPECT_EQ(releases, 1);
        touch(window, QEvent::TouchCancel, 1, QEventPoint::Released);
        EXPECT_EQ(releases, 1);

        touch(window, QEvent::TouchBegin, 2, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 2, QEventPoint::Released);
        mouse(window, QEvent::MouseButtonRelease, {100, 100}, Qt::LeftButton, {});
    });
    EXPECT_EQ(presses, 3);
    EXPECT_EQ(releases, 3);
}

TEST_F(WindowTest, TheWheelScrollsWhatHasComeUnderAMouseAtRest) {
    double px = 0;
    ground->onWheel = [&](double way) { px += way; };
    ground->moveTo(100, 100);
    run(0, [](QWindow& window) {
        const QPointF at(150, 150);
        QWheelEvent notch(at, at, {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window, &notch);
        QWheelEvent fingers(at, at, {0, -7}, {0, -14}, {}, {}, Qt::ScrollUpdate, false);
        QCoreApplication::sendEvent(&window, &fingers);
    });
    EXPECT_EQ(px, 80 + 7);
}

TEST_F(WindowTest, ATouchThatIsAlsoToldAsAMouseCountsOnce) {
    run(0, [](QWindow& window) {
        touch(window, QEvent::TouchBegin, 1, QEventPoint::Pressed);
        touch(window, QEvent::TouchEnd, 1, QEventPoint::Released);
        for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease})
            mouse(window, type, {50, 50}, Qt::LeftButton, {}, Qt::MouseEventSynthesizedBySystem);
    });
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(releases, 1);
}

TEST_F(WindowTest, ATouchThatTheSystemTellsOnlyAsAMousesCounts) {
    run(0, [](QWindow& window) {
        mouse(window, QEvent::MouseButtonPress, {50, 50}, Qt::LeftButton, Qt::LeftButton,
              Qt::MouseEventSynthesizedBySystem);
    });
    EXPECT_EQ(presses, 1);
}

TEST_F(WindowTest, ClosingItCountsAsLosingTheFocus) {
    int pauses = 0;
    stage::Stage::now().onPause = [&] { ++pauses; };
    run(0, [&](QWindow& window) {
        pauses = 0;
        window.close();
        EXPECT_EQ(pauses, 1);
    });
    stage::Stage::now().onPause = nullptr;
}

// Phones end it there without another word.
TEST_F(WindowTest, TheBackgroundCountsAsLosingTheFocus) {
    int pauses = 0;
    stage::Stage::now().onPause = [&] { ++pauses; };
    run(0, [&](QWindow&) {
        pauses = 0;
        emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended);
        EXPECT_EQ(pauses, 1);
    });
    stage::Stage::now().onPause = nullptr;
}

// They read the field before they change it.
TEST_F(WindowTest, PhonesKeyboardsType) {
    auto& input = stage::Stage::now().root().add<stage::TextInput>("input");
    input.setText("24.5");
    input.takeFocus();
    input.select(0, 4);
    run(whileAtRest, [&](QWindow& window) {
        const auto type = [&](const QString& typed, int before = 0, int after = 0) {
            QInputMethodEvent event;
            event.setCommitString(typed, -before, before + after);
            QCoreApplication::sendEvent(&window, &event);
            return input.text();
        };
        const auto reads = [&](Qt::InputMethodQuery what) {
            QInputMethodQueryEvent query(what);
            QCoreApplication::sendEvent(&window, &query);
            return query.value(what).toString();
        };
        EXPECT_TRUE(window.property("inputMethodHints").isValid());
        EXPECT_EQ(reads(Qt::ImSurroundingText), "24.5");
        EXPECT_EQ(type("13"), "13");
        EXPECT_EQ(reads(Qt::ImCursorPosition), "2");
        EXPECT_EQ(type({}, 1), "1");
        EXPECT_EQ(type("17", 1), "17");
        EXPECT_EQ(type({}, 0, 1), "17");  // nothing stands there

        // They count an emoji twice.
        EXPECT_EQ(type("\U0001F642"), "17\U0001F642");
        EXPECT_EQ(reads(Qt::ImCursorPosition), "4");
        EXPECT_EQ(type({}, 2), "17");

        // The caret goes where they want it after they have typed.
        QInputMethodEvent event({}, {{QInputMethodEvent::Selection, 3, 0}});
        event.setCommitString("85");
        QCoreApplication::sendEvent(&window, &event);
        EXPECT_EQ(type("."), "178.5");
    });
}

TEST_F(WindowTest, AnEscapeThatNobodyTakesIsTheBackKey) {
    std::vector<stage::Key::Code> heard;
    ground->onKey = [&](const stage::Key& key) {
        heard.push_back(key.code);
        key.taken = heard.size() > 2;
    };
    run(0, [](QWindow& window) {
        for (int i = 0; i < 2; ++i) {
            QKeyEvent press(QEvent::KeyPress, Qt::Key_Escape, {});
            QCoreApplication::sendEvent(&window, &press);
        }
    });
    using stage::Key;
    EXPECT_EQ(heard, (std::vector{Key::escape, Key::back, Key::escape}));
}

// A phone leaves the app when nobody takes its Back key.
TEST_F(WindowTest, AHeldBackKeyClosesOneThing) {
    int backs = 0;
    ground->onKey = [&](const stage::Key& key) { key.taken = ++backs == 1; };
    run(0, [](QWindow& window) {
        for (const bool repeated : {false, true}) {
            QKeyEvent press(QEvent::KeyPress, Qt::Key_Back, {}, {}, repeated);
            QCoreApplication::sendEvent(&window, &press);
            EXPECT_TRUE(press.isAccepted());
        }
    });
    EXPECT_EQ(backs, 1);
}

TEST_F(WindowTest, F11FillsTheScreenOnceHoweverLongItIsHeld) {
    run(0, [](QWindow& window) {
        for (const bool repeated : {false, true}) {
            QKeyEvent press(QEvent::KeyPress, Qt::Key_F11, {}, {}, repeated);
            QCoreApplication::sendEvent(&window, &press);
        }
        for (const auto type : {QEvent::KeyRelease, QEvent::KeyPress}) {  // not marked as repeated
            QKeyEvent event(type, Qt::Key_F11, {});
            event.setTimestamp(700);
            QCoreApplication::sendEvent(&window, &event);
        }
        EXPECT_EQ(window.windowState(), Qt::WindowFullScreen);
    });
}

TEST_F(WindowTest, EscapeLeavesTheFullScreenBeforeItIsTheBackKey) {
    int backs = 0;
    ground->onKey = [&](const stage::Key& key) { backs += key.code == stage::Key::back; };
    run(0, [&](QWindow& window) {
        window.setWindowState(Qt::WindowFullScreen);
        for (const bool repeated : {false, true}) {
            QKeyEvent press(QEvent::KeyPress, Qt::Key_Escape, {}, {}, repeated);
            QCoreApplication::sendEvent(&window, &press);
        }
        EXPECT_NE(window.windowState(), Qt::WindowFullScreen);
    });
    EXPECT_EQ(backs, 0);
}

// Texts and paths are made with a decimal point, wherever the user lives.
TEST_F(WindowTest, NumbersDontFollowTheSystem) {
    EXPECT_STREQ(std::setlocale(LC_NUMERIC, nullptr), "C");
}

TEST_F(WindowTest, ShowsWhatIsDrawn) {
    constexpr stage::Colour orange = 0xFF8000;
    ground->art.fill(orange).rect(0, 0, 2000, 2000).endFill();
    stage::Item& box = stage::Stage::now().root().add("box");
    box.art.fill(0).rect(90, 90, 20, 20).endFill();
    run(whileAtRest, [&](QWindow& window) {
        const auto seen = [&](int x, int y) {
            return window.screen()->grabWindow(window.winId()).toImage().pixelColor(x, y);
        };
        box.x = 200;
        const QDeadlineTimer patience(5000);  // ms: a busy machine takes its time
        while (seen(100, 100) != QColor(orange) && !patience.hasExpired())
            QCoreApplication::processEvents();
        EXPECT_EQ(seen(100, 100), QColor(orange));
        EXPECT_EQ(seen(300, 100), QColor(0, 0, 0));
        EXPECT_EQ(seen(300, 500), QColor(orange));
    });
}

TEST_F(WindowTest, PaintsOnlyWhatHasChanged) {
    struct Requests : QObject {
        int count = 0;
        bool eventFilter(QObject*, QEvent* event) override {
            count += event->type() == QEvent::UpdateRequest;
            return false;
        }
    } requests;
    int atRest = 0;
    QTimer::singleShot(whileAtRest, [&] {
        QGuiApplication::topLevelWindows().first()->installEventFilter(&requests);
    });
    QTimer::singleShot(2 * whileAtRest, [&] {
        atRest = requests.count;
        ground->x = 5;
    });
    run(3 * whileAtRest, [](QWindow&) {});
    EXPECT_EQ(atRest, 0);
    EXPECT_EQ(requests.count, 1);
}

}  // namespace
