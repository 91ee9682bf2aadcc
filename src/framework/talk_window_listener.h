#pragma once

class vqLayerTalkWindowListener {
public:
    virtual void endTalk(int value) = 0; // the player wants to go on; taking the window away is the listener's affair

protected:
    virtual ~vqLayerTalkWindowListener() = default;
};
