#pragma once

// Answers the back key while it is the newest one that asked for it; stops asking when it dies.
class vqBackbuttonAction {
public:
    virtual void clickBackbutton() = 0;

protected:
    virtual ~vqBackbuttonAction();
};
