#include "story/windows/layer_chapter_progress.h"
#include "canvas/files.h"
#include "engine/language.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/windows/window_story_progress_list.h"

using namespace canvas;
using namespace framework;

namespace {
enum { TitleBox = 1, Bar, Artwork };
constexpr Ink titleInk{{123, 62, 64}};
constexpr auto look =
    table(story::leftPage(), slice("ui/board_story_back_08.02", 541, 220).at(348, 598).anchor(0.5f, 0).as(TitleBox));
constexpr float gaugeRoom = 362, gaugeEnds = 36;
}

void vqLayerChapterProgress::initLayer(vqWindowStoryProgressList* owner, int chapter) {
    m_chapter = chapter;
    setSize(story::leftPageSize);
    m_widgets.start(this, [owner](int) { owner->getChapterClearReward(); });
    m_widgets.lay(look);
    const vqGameDataChapter* row = vqGameDataChapterManager::the().getCommonGameDataByIndex(chapter);
    if (row) {
        m_widgets.add(label("", 48, heavy(titleInk)).at(270, 178).in(TitleBox), row->getChapterTitleNumber());
        m_widgets.add(label("", 38, titleInk).at(270, 128).fit(500).in(TitleBox), row->getChapterTitle());
    }

    const vqGameProgressData& progress = player();
    if ((progress.isLastChapter(chapter) && progress.isClearedChapter(chapter)) ||
        progress.isOverLastChapter(chapter)) {
        m_widgets.add(picture("ui/text_story_Complete.png").at(348, 650).scale(0.85f));
        layArtwork(engine::inLanguage("ui/Img_story_tobecontinued.png").c_str());
        return;
    }
    layGauge();
    if (row)
        layArtwork(row->chapterImage + ".png");
    m_widgets.add(pictureButton(rewardBox, "ui/Icn_RewardBox_S.png").at(545, 652));
    checkClearChapter();
}

void vqLayerChapterProgress::layGauge() {
    const int stories = player().getStoryCountInChapter(m_chapter);
    const int percent = stories > 0 ? player().getClearedStoryCountInChapter(m_chapter) * 100 / stories : 0;
    m_widgets.add(picture("ui/board_story_gauge.png").at(348, 652).as(Bar));
    if (const float filled = std::max(gaugeRoom * float(percent) / 100, gaugeEnds); percent > 0)
        m_widgets.add(slice("ui/board_story_gauge02_18.02", filled, 46).at(7, 7).anchor(0, 0).in(Bar));
    m_widgets.add(label("", 40, {{255, 255, 255}, {94, 54, 19}, 4}).at(188, 30).z(2).in(Bar),
                  std::to_string(percent) + "%");
}

void vqLayerChapterProgress::layArtwork(const std::string& file) {
    if (!files::exists(file))
        return;
    m_widgets.add(picture(file.c_str()).size(516, 395).at(348, 150).anchor(0.5f, 0).as(Artwork));
    m_widgets.add(picture("ui/loding_page_frame_36_6_36.png").at(258, 194).in(Artwork));
}

void vqLayerChapterProgress::checkClearChapter() {
    if (auto* box = m_widgets.get<Button>(rewardBox)) // it keeps its colours: it is something to look forward to
        box->setEnabled(player().isClearedChapterByIndex(m_chapter));
}
