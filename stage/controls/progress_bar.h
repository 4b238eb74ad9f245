#pragma once

#include "stage/controls/control.h"

namespace stage {

class ProgressBar : public Control {
public:
    explicit ProgressBar(double width = 160, double height = 12);
    void setProgress(double part);  // 0..1
    double progress() const { return part; }
    void redraw() override;
    std::string valueText() const override;

private:
    double part = 0;
};

}  // namespace stage
