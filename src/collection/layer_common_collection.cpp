#include "collection/layer_common_collection.h"

using namespace framework;

namespace {
enum { Board, Badge, Veil, Check, Name };

constexpr Widget cardBoardOf(const char* file) { return picture(file).anchor(0, 0).z(0).as(Board); }
constexpr Widget plainBoard = cardBoardOf("ui/Board_collection_list.png");
constexpr auto representativeBoard =
    table(cardBoardOf("ui/Board_profile_select_list_01.png"),
          picture("ui/Board_collection_textbox01.png").anchor(0, 0).at(151, 70).z(100).in(Board).as(Badge),
          picture("ui/Check_N.png").anchor(0, 0).scale(0.5f).z(101).in(Badge));
constexpr Widget tape = picture("ui/img_Board_collection_list.png").at(109, 222).z(2).in(Board);
constexpr Widget name = label("", 28).at(109, 38).fit(188).in(Board).as(Name);
constexpr Widget veil = picture("ui/Board_collection_list_disabled.png").anchor(0, 0).at(0, 4).z(100).as(Veil);
constexpr Widget check = picture("ui/Check_N.png").at(188, 214).scale(1.2f).z(101).as(Check);
constexpr Widget nameOnVeil = label("", 28, white).at(109, 34).fit(188).in(Veil).as(Name);
constexpr uint8_t veilOpacity = 178;
}

void vqLayerCommonCollection::initLayer(bool selected) {
    setAnchor({0, 0});
    m_widgets.start(this, {});
    initDefaultUi();
    updateLayer(selected);
}

void vqLayerCommonCollection::initDefaultUi() {
    m_widgets.remove(Board);
    m_widgets.remove(Veil);
    if (isRepresentative())
        m_widgets.lay(representativeBoard);
    else
        m_widgets.add(plainBoard);
    if (isShowUnselectableImage())
        m_widgets.add(veil)->setOpacity(veilOpacity);
    m_widgets.add(tape);
    m_widgets.add(isShowUnselectableImage() ? nameOnVeil : name, getShowName());
}

void vqLayerCommonCollection::updateLayer(bool selected) {
    m_selected = selected;
    if (!selected)
        m_widgets.remove(Check);
    else if (!m_widgets.node(Check))
        m_widgets.add(check);
}

canvas::Node* vqLayerCommonCollection::cardBoard() const { return m_widgets.node(Board); }
