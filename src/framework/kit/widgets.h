// How windows, cards and panels are written: a constexpr table of widgets, a function that fills what changes, and one
// that answers the buttons. ARCHITECTURE.md shows a whole window.
#pragma once
#include "canvas/menu.h"
#include "framework/kit/button_types.h"
#include "framework/kit/ink.h"

namespace framework {

using canvas::Align;
using canvas::Vec2;

constexpr int closeNumber = 10000000; // of every close button, and of the back key
constexpr int okNumber = 10000001;
constexpr int menuHeight = 1000; // the buttons lie above all other widgets
constexpr int aboveButtons = menuHeight + 1;
constexpr int noId = std::numeric_limits<int>::min();

// One row of a table. Places are in pixels of what it lies on, from the lower left corner, and mean the widget's
// anchor: its middle, if nothing else is said. Texts are keys of the text table.
struct Widget {
    enum class Kind : uint8_t {
        Place,
        Board,
        Slice,
        Picture,
        Label,
        PopupButton,
        TextButton,
        PictureButton,
        Icon,
        Figure,
        Clip
    };

    Kind kind = Kind::Place;
    int id = noId; // of a button: its number
    const char* picture = "";
    const char* key = "";
    int type = 0;       // of a popup button or an icon
    float fontSize = 0; // of a label or a button's text
    Ink ink{};
    Align h = Align::Centre, v = Align::Centre;
    Vec2 place{}, box{-1, -1}, room{}, pivot{0.5f, 0.5f}, stretch{1, 1};
    float turn = 0; // degrees clockwise
    int order = 1, under = noId;
    const char *atlas = "", *state = "", *skin = ""; // of a figure
    int wearer = -1;
    bool mirrored = false;

    template<class F> constexpr Widget with(F&& change) const {
        Widget copy = *this;
        change(copy);
        return copy;
    }
    constexpr Widget at(float x, float y) const {
        return with([&](Widget& w) { w.place = {x, y}; });
    }
    constexpr Widget size(float w, float h) const {
        return with([&](Widget& o) { o.box = {w, h}; });
    }
    constexpr Widget anchor(float x, float y) const {
        return with([&](Widget& w) { w.pivot = {x, y}; });
    }
    constexpr Widget z(int z) const {
        return with([&](Widget& w) { w.order = z; });
    }
    constexpr Widget scale(float both) const { return scale(both, both); }
    constexpr Widget scale(float x, float y) const {
        return with([&](Widget& w) { w.stretch = {x, y}; });
    }
    constexpr Widget turned(float clockwise) const {
        return with([&](Widget& w) { w.turn = clockwise; });
    }
    constexpr Widget in(int id) const { // lies on that widget, not on the board
        return with([&](Widget& w) { w.under = id; });
    }
    constexpr Widget as(int id) const { // so that it can be found
        return with([&](Widget& w) { w.id = id; });
    }

    constexpr Widget flipped() const { // of pictures and figures
        return with([&](Widget& w) { w.mirrored = true; });
    }

    // Of figures; a skin that the figure lacks changes nothing.
    constexpr Widget wearing(const char* name) const {
        return with([&](Widget& w) { w.skin = name; });
    }
    constexpr Widget dressedAs(int employee) const { // in what the player chose for him
        return with([&](Widget& w) { w.wearer = employee; });
    }

    // Of labels. What is larger than the room shrinks.
    constexpr Widget fit(float w, float h = 0) const {
        return with([&](Widget& o) { o.room = {w, h}; });
    }
    constexpr Widget wrap(float width) const {
        return with([&](Widget& w) { w.box = {width, -1}; });
    }
    constexpr Widget left() const {
        return with([&](Widget& w) { w.h = Align::Start; });
    }
    constexpr Widget right() const {
        return with([&](Widget& w) { w.h = Align::End; });
    }
    constexpr Widget top() const {
        return with([&](Widget& w) { w.v = Align::Start; });
    }
};

constexpr Widget make(Widget::Kind kind, const char* picture, const char* key = "") {
    Widget w;
    w.kind = kind;
    w.picture = picture;
    w.key = key;
    return w;
}
// In the middle of the window: stretched from a picture with borders, or a plain picture as it is.
constexpr Widget board(const char* slice, float w, float h) { return make(Widget::Kind::Board, slice).size(w, h); }
constexpr Widget board(const char* file) { return make(Widget::Kind::Board, file); }
constexpr Widget slice(const char* name, float w, float h) { return make(Widget::Kind::Slice, name).size(w, h); }
constexpr Widget picture(const char* file) { return make(Widget::Kind::Picture, file); }
constexpr Widget place(int id) { return make(Widget::Kind::Place, "").as(id); } // for what only the code knows
constexpr Widget label(const char* key, float fontSize, Ink ink = onBoard) {
    Widget w = make(Widget::Kind::Label, "", key);
    w.fontSize = fontSize;
    w.ink = ink;
    return w;
}
constexpr Widget icon(int asset) { // see makeAssetSprite
    Widget w = make(Widget::Kind::Icon, "");
    w.type = asset;
    return w;
}
constexpr Widget figure(const char* name, const char* atlas, const char* state) { // see makeFigure
    Widget w = make(Widget::Kind::Figure, name);
    w.atlas = atlas;
    w.state = state;
    return w;
}
constexpr Widget person(const char* name, const char* state) { return figure(name, name, state); }
constexpr Widget clip(int id, float w, float h) { // cuts what lies in it; its place is its lower left corner
    return make(Widget::Kind::Clip, "").as(id).size(w, h).anchor(0, 0);
}
template<size_t count>
constexpr std::array<Widget, count> dots(float x, float y, int in = noId, int z = 1) { // a line, to the right
    std::array<Widget, count> all;
    for (size_t i = 0; i < count; ++i)
        all[i] = picture("ui/Line_B.png").at(x + 38 * float(i), y).in(in).z(z);
    return all;
}
constexpr Widget popupButton(int number, int type, float fontSize = 44) { // see makeCommonPopupButton
    Widget w = make(Widget::Kind::PopupButton, "").as(number).size(337, 99);
    w.type = type;
    w.fontSize = fontSize;
    return w;
}
constexpr Widget textButton(int number, const char* slice, const char* key, float fontSize) {
    Widget w = make(Widget::Kind::TextButton, slice, key).as(number);
    w.fontSize = fontSize;
    return w;
}
constexpr Widget pictureButton(int number, const char* file) {
    return make(Widget::Kind::PictureButton, file).as(number);
}

enum class Close {
    Small,
    Corner,
    Ribbon,
    Book
}; // what stands on classic boards, in corners, on title ribbons, in the book
constexpr Widget closeButton(Close look, float x = -1, float y = -1) { // without a place: at its usual one
    struct Look {
        const char* file;
        Vec2 usual, anchor;
    };
    constexpr Look looks[] = {{"ui/Btn_Close_Small.png", {800, 614}, {0.5f, 0.5f}},
                              {"ui/Btn_N_Close.png", {1080, 735}, {0, 0}},
                              {"ui/Btn_N_Close02.png", {1008, 708}, {0.5f, 0.5f}},
                              {"ui/Btn_collection_close.png", {1336, 772}, {0.5f, 0.5f}}};
    const Look& l = looks[int(look)];
    const Vec2 place = x == -1 && y == -1 ? l.usual : Vec2{x, y};
    return pictureButton(closeNumber, l.file).at(place.x, place.y).anchor(l.anchor.x, l.anchor.y);
}

// Several widgets and groups of widgets as one table.
template<class... W> constexpr auto table(const W&... parts) {
    constexpr auto count = []<class T>(std::type_identity<T>) {
        if constexpr (std::is_same_v<T, Widget>)
            return size_t(1);
        else
            return std::tuple_size_v<T>;
    };
    std::array<Widget, (count(std::type_identity<W>()) + ...)> all;
    size_t at = 0;
    const auto take = [&](const auto& part) {
        if constexpr (std::is_same_v<std::decay_t<decltype(part)>, Widget>)
            all[at++] = part;
        else
            for (const Widget& w : part)
                all[at++] = w;
    };
    (take(parts), ...);
    return all;
}

constexpr Widget cornerClose(float w, float h) { return closeButton(Close::Ribbon, w - 97, h - 42); } // of a board

// What most windows begin with: a board with a title ribbon and a close button.
constexpr int titleId = -1;
constexpr auto frame(const char* title, float w, float h) {
    return table(board("ui/Board_N_J02", w, h),
                 picture("ui/Title_N_B.png").at(w / 2, h - 155).anchor(0.5f, 0).as(titleId - 1),
                 label(title, 56, onTitle).at(517, 99).fit(700).in(titleId - 1).as(titleId), cornerClose(w, h));
}

// The living widgets of tables.
class Widgets {
public:
    using Clicked = std::function<void(int number)>;
    void start(canvas::Node* on, Clicked clicked) { // until a board comes, things lie on this
        m_board = on;
        m_clicked = std::move(clicked);
    }
    void lay(std::span<const Widget> table);
    void takeAsBoard(canvas::Node& node); // puts it in the middle of the window, at the windows' scale
    canvas::Node* add(const Widget& widget, std::optional<std::string_view> text = {}); // a text in place of the key's
    canvas::Button* addButton(const Widget& numberAndPlace,
                              canvas::Ptr<canvas::Node> face); // place(Buy).at(…), any face

    canvas::Node* board() const { return m_board.get(); }
    canvas::Node* node(int id) const; // the newest of this id; null when there is none
    template<class T> T* get(int id) const { return dynamic_cast<T*>(node(id)); }
    void setText(int id, std::string_view text); // fits as it did before
    void setEnabled(int number, bool on);        // a button that is off turns grey
    void show(int id, bool on);
    void remove(int id);
    void clear(); // all that was laid

private:
    struct One {
        Widget widget;
        canvas::Weak<canvas::Node> node;
        std::string text;
    };
    canvas::Node* groundOf(const Widget& widget) const;
    canvas::Button* buttonOn(canvas::Node& under, const Widget& widget, canvas::Ptr<canvas::Node> face);
    canvas::Menu* menuOn(canvas::Node& under);
    std::vector<One> m_all;
    std::vector<canvas::Weak<canvas::Menu>> m_menus;
    canvas::Weak<canvas::Node> m_board;
    Clicked m_clicked;
};
}
