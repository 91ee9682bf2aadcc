#pragma once
#include "platform/desktop/look.h"
#include "platform/desktop/overlay.h"

namespace platform {

// A card that stands in for a screen of the phone: a coloured head, a body that its maker fills, one or two buttons.
class Sheet : public Overlay {
public:
    struct Head { // texts are keys of the text table
        const char* title;
        const char* sign; // the picture before the title
        look::Colors colors;
    };
    struct Buttons {
        const char* yes;        // "": there is only the other one
        const char* no;         // the back key says the same
        bool prefersNo = false; // that one bears the colour
    };
    using Answer = std::function<void(bool yes)>;
    bool init(const Head&, canvas::Vec2 bodySize, const Buttons&, Answer);
    canvas::Node& body() const { return *m_body; }

private:
    void backKey() override { answer(false); }
    void answer(bool yes);
    Answer m_answer;
    canvas::Node* m_body = nullptr;
};

std::string wordsOf(std::string_view key); // in the player's language
}
