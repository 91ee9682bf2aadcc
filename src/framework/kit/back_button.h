#pragma once

// Answers the back key while it lies on top of all others that asked for it, or, if it is no node, when none of those
// is seen. It stops asking when it dies.
class vqBackbuttonAction {
public:
    virtual void clickBackbutton() = 0;

protected:
    virtual ~vqBackbuttonAction();
};
