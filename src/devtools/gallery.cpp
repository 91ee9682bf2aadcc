/*
 * Keeps a register of gallery pages and builds a scene for one of them, or a list of all when the
 * name is unknown. Pages enter the register as they are constructed; galleryPage looks them up,
 * draws the title bar and lets the page's own function fill the rest.
 */
#include "devtools/gallery.h"
#include "canvas/app.h"

namespace devtools {
using namespace canvas;
namespace {

constexpr float barHeight = 48;

std::map<std::string, const GalleryPage*>& pages() {
    // Made on the first call, since pages register from static objects in other source files,
    // whose order of construction isn't fixed. The map also sorts the list by name.
    static std::map<std::string, const GalleryPage*> all;
    return all;
}

void addList(Node& page) {
    auto* menu = page.add(build<Menu>());
    menu->setPosition({});
    const float column = 300, row = 44;
    // Filled column by column. A page 672 high has 14 rows, so button 15 stands in column 1, row
    // 1, at x 340 and y 618. At least one row keeps the divisions below from dividing by zero.
    const int rows = std::max(1, int((page.size().y - 20) / row));
    int i = 0;
    for (auto& [name, ignored] : pages()) {
        auto* button = menu->add(wordButton(name, [name = name] { app::show(galleryPage(name)); }), i);
        button->setAnchor({0, 1});
        button->setPosition({40 + float(i / rows) * column, page.size().y - 10 - float(i % rows) * row});
        ++i;
    }
}
}

GalleryPage::GalleryPage(std::string title, std::function<void(Node&)> filler)
    : name(std::move(title))
    , fill(std::move(filler)) {
    // Only the address is kept, so a page must live as long as the gallery; a second page of the
    // same name replaces the first.
    pages()[name] = this;
}

Text* write(Node& page, std::string_view text, Vec2 at, float size) {
    Text* label = page.add(Text::of(text, {.size = size}));
    label->setColor(ink);
    label->setPosition(at);
    return label;
}

Ptr<Button> wordButton(std::string_view word, std::function<void()> clicked) {
    auto label = Text::of(word, {.size = 24});
    label->setColor(ink);
    return build<Button>(label, nullptr, nullptr, [clicked = std::move(clicked)](Button&) { clicked(); });
}

Ptr<Scene> galleryPage(const std::string& name) {
    auto scene = build<Scene>();
    const Vec2 window = app::window();
    scene->add(build<ColorLayer>(Rgb{255, 246, 227}, uint8_t(255)));
    auto* page = scene->add(build<Node>());
    page->setSize({window.x, window.y - barHeight});

    const auto known = pages().find(name);
    const bool list = known == pages().end();
    auto* title = scene->add(Text::of(list ? "Gallery" : name, {.size = 28}));
    title->setColor(ink);
    title->setAnchor({0, 0.5f});
    title->setPosition({40, window.y - barHeight / 2});
    const std::function<void()> back = list ? [] { app::quit(); } : [] { app::show(galleryPage("")); };
    // Whichever key is released, it leads from a page to the list and from the list out of the
    // program.
    scene->listen(KeyUp{[back](int) { back(); }});
    if (list)
        addList(*page);
    else
        known->second->fill(*page);
    return scene;
}
}
