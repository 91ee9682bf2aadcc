// What covers what on the layer of a stage.
#pragma once

namespace puzzle::height {
enum {
    Panels = -1,
    Board = 0,
    Companion = 101,
    Gauge,
    Untaught = 118, // buttons that don't answer during a lesson
    LessonCover,
    Taught, // what a lesson speaks of
    TaughtGauge,
    Explanation = 199,
    Options,
    Items,     // and the dark around the target of one
    OverBoard, // the board's blasts, shades and notices
    Scores,
    Hand,
    Purchases = 490,
    Call = 499,
    Shade = Call, // of a lost stage
    Notices,
    Result,
    Cheering,
    Question = 600,
};
}
