// Controls that choose: boxes to tick, radio buttons, lists and drop-downs.
#pragma once

#include <optional>
#include <vector>

#include "stage/controls/scroll_pane.h"
#include "stage/text.h"

namespace stage {

// A mark to tick with a label behind it. It is as wide as its label needs, until a width is set.
class CheckBox : public Control {
public:
    explicit CheckBox(std::string label = {}, double size = 26);

    bool isOn() const { return on; }
    virtual void setOn(bool);  // silent
    const std::string& label() const { return written; }
    void setLabel(std::string);
    void setSign(std::string);  // seen in the label's place
    void setFormat(const TextFormat&);

    Handler<bool> onChange;  // the mark has changed already

    void setWidth(double) override;
    void redraw() override;
    std::string valueText() const override { return on ? "1" : "0"; }
    bool enter(const std::string& value) override;

protected:
    virtual void tapped();
    virtual void drawMark(Drawing&) const;  // as high as the control
    virtual double labelSize() const;       // px, so that it fits
    Colour rim() const;
    bool on = false;

private:
    const std::string& seen() const { return sign.empty() ? written : sign; }
    double room() const;  // px for the label

    Item& face;
    Text& caption;
    std::string written, sign;
    TextFormat format;
    double widest = INFINITY;  // px that the control may take up
};

class RadioButton;

// Of its buttons one is chosen at most. Their labels are as large as the longest one allows.
class RadioGroup {
public:
    RadioGroup() = default;
    RadioGroup(const RadioGroup&) = delete;
    ~RadioGroup();
    RadioButton* chosen() const;
    int index() const;  // of the chosen one, in the order in which they joined; none: -1
    Handler<RadioButton&> onChange;  // once for each choice that the user makes
    Handler<RadioButton&> onChosen;  // every tap, on the chosen one too

private:
    friend class RadioButton;
    std::vector<RadioButton*> buttons;
    double labelSize = 0;  // px
};

class RadioButton : public CheckBox {
public:
    explicit RadioButton(RadioGroup&, std::string label = {}, double size = 26);
    ~RadioButton() override;
    void setOn(bool) override;
    void redraw() override;
    bool enter(const std::string& value) override;  // only another choice turns it off

protected:
    void tapped() override;
    void drawMark(Drawing&) const override;
    double labelSize() const override;

private:
    friend class RadioGroup;
    RadioGroup* group;  // none once it is gone
};

struct Choice {
    std::string label;
    std::string value = {};
    friend bool operator==(const Choice&, const Choice&) = default;
};

class List : public Control {
public:
    explicit List(double width = 160, double height = 160);

    void setRows(std::vector<Choice>);  // none is selected then
    const std::vector<Choice>& rows() const { return all; }
    int selected() const { return now; }  // none: -1
    void select(int index);               // silent
    void setRowHeight(double);
    void setFormat(const TextFormat&);
    void setStripe(Colour);  // ground of every second row

    Handler<int> onChosen;   // every row that is tapped
    Handler<int> onChanged;  // only a row that wasn't selected yet

    void redraw() override;
    std::string valueText() const override;  // the selected row's label
    bool enter(const std::string& labelOrIndex) override;
    void choose(int index);  // as the user does

private:
    std::vector<Choice> all;
    int now = -1;
    double rowHeight = 34;
    TextFormat format;
    std::optional<Colour> stripe;
    Item& frame;
    ScrollPane& pane;
};

// A box that shows the choice and opens its list on a touch. The list opens where there is room,
// and a touch elsewhere closes it.
class ComboBox : public Control {
public:
    explicit ComboBox(double width = 160, double height = 34);

    void setRows(std::vector<Choice>);  // the first one is selected then
    const std::vector<Choice>& rows() const { return list.rows(); }
    int selected() const { return list.selected(); }
    void select(int index);  // silent
    void setFormat(const TextFormat&);
    void setRowHeight(double);
    void setVisibleRows(int rows) { visibleRows = rows; }
    void setStripe(Colour colour) { list.setStripe(colour); }  // ground of every second row
    bool isOpen() const { return list.visible; }
    void open(bool);

    Handler<int> onChosen, onChanged;

    void redraw() override;
    std::string valueText() const override { return list.valueText(); }
    bool enter(const std::string& labelOrIndex) override;

protected:
    void touchedElsewhere() override { open(false); }

private:
    void placeList();

    Item& frame;
    Text& caption;
    List& list;
    TextFormat format;
    double rowHeight;
    int visibleRows = 6;
    int placeBelow = 0;  // among the parent's children, while it is closed
};

}  // namespace stage
