#include "story/windows/layer_chapter_list.h"
#include "canvas/files.h"
#include "gamedata/stories.h"
#include "platform/community.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr Vec2 cardSize{596, 225};
}

void vqLayerChapter::initChapter(int chapter) {
    m_chapter = chapter;
    setSize(cardSize);
    m_widgets.start(this, {});
    updateCard();
}

bool vqLayerChapter::isShowFullInfo() const {
    return player().isOpenedChapter(m_chapter) || player().isClearedChapter(m_chapter);
}

void vqLayerChapter::updateCard() {
    m_widgets.clear();
    m_widgets.add(picture("ui/board_story_chapter.png").anchor(0, 0).z(0));
    const vqGameDataChapter* row = vqGameDataChapterManager::the().getCommonGameDataByIndex(m_chapter);
    if (!row)
        return;
    if (!isShowFullInfo())
        m_widgets.add(picture("ui/Icn_QuestionMark_1.png").at(117, 112));
    else if (const std::string artwork = row->chapterImage + ".png"; files::exists(artwork)) {
        m_widgets.add(picture(artwork.c_str()).size(206, 178).at(117, 112));
        m_widgets.add(picture("ui/loding_page_frame_36_6_36.png").size(214, 190).at(117, 110));
    }

    constexpr Widget title = label("", 38, {{255, 255, 255}, {33, 63, 117}, 3}).left().wrap(316);
    m_widgets.add(isUseNaverCafe() ? title.at(252, 140).fit(0, 96) : title.at(252, 114).fit(0, 175),
                  row->getChapterTitleNumber() + "|" + (isShowFullInfo() ? row->getChapterTitle() : "?"));
    if (isUseNaverCafe() && isShowFullInfo())
        m_widgets.add(picture("ui/Icn_story0.png").at(506, 26).anchor(0, 0));
}

void vqLayerChapterList::initChapterList() {
    m_cardSize = cardSize;
    m_cardGap = {0, 15};
    m_columns = 1;
    deal(player().getChapterList(true, true), &vqLayerChapter::initChapter);
}
