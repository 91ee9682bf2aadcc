// No move is left: a colleague comes by and tidies the board up.
#include "canvas/app.h"
#include "canvas/skeleton.h"
#include "engine/label.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/cast.h"

namespace puzzle {
using namespace canvas;

// The window's y grows upwards, so at a scale of 1 the words stand 200 below the middle of the
// window, the figure 100 below it and the picture 300 below it. Each offset is multiplied by the
// scale, as the sizes are, so that the layout keeps its proportions.
void BoardView::showNotice() {
    const float scale = m_places.scale;
    const Vec2 middle = app::window() / 2;
    const vqSave* save = vqSave::ifAny();
    // All that follows hangs from this one node, and m_notice keeps hold of it, so shade, words
    // and figure can be handled as one.
    Node* notice = m_grounds.over->add(build<Node>(), depth::Blasts);
    m_notice = notice;
    notice->add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(220)));

    // Without a string table the words stay empty, but the rest of the scene is still built.
    const std::string text = vqStringManager::ifAny() ? textOf("msg_92") : "";
    Node* words =
        notice->add(build<vqLabelShadow>(text, 50, Align::Centre, Align::Centre, vqColorF{96, 85, 64, 255},
                                         vqColorF{255, 255, 255, 255}, false, CVector2<float>{900, 100}, true, 1));
    words->setPosition(middle - Vec2{0, 200 * scale});
    words->setScale(scale);

    const std::string file = cast::milo.file;
    Skeleton* walker = notice->add(Skeleton::load(file + ".json", file + ".atlas"));
    // No save, no chosen skin: the walker then keeps the look it was loaded with.
    if (save)
        walker->setSkin(save->getGameProgressData().getCharacterSkin(cast::milo.employee));
    if (const Ptr<Track> walk = walker->play("Walk_Front3", true))
        walk->speed = 1.2f;
    walker->setPosition(middle - Vec2{0, 100 * scale});
    walker->setScale(scale * 0.5f);

    Node* wait = notice->add(Picture::load("ui/text_stage_pleasewait.png"));
    wait->setPosition(middle - Vec2{0, 300 * scale});
    wait->setScale(scale);
}
}
