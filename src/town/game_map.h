#pragma once

// The map of the town, as far as windows know it: it hides its controls while one is open.
class vqGameMap {
public:
    void openGameUiPopup() {}
    void closeGameUiPopup() {}
    void donotGoIdle() {}
};
