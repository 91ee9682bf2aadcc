#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"
#include "engine/types.h"

class vqLabelShadow;

// Short texts near the top of the screen that fade by themselves. They age only while the map or the board calls
// update().
class vqScreenNotificationManager : public vqSingleton<vqScreenNotificationManager> {
public:
    // Colours from 0 to 255. Without a parent it stands in the running scene.
    void addNotification(canvas::Node* parent, std::string_view text, const vqColorF& strokeColor = {116, 57, 0, 1},
                         const vqColorF& textColor = {255, 255, 255, 1});
    void update(float dt);
    void clearNotification() { m_notices.clear(); } // those that show stay where they are
    size_t count() const { return m_notices.size(); }

private:
    struct Notice {
        canvas::Weak<vqLabelShadow> label;
        float left = 3; // seconds, of standing and then of fading
        bool fading = false;
    };
    std::vector<Notice> m_notices; // oldest first
};
