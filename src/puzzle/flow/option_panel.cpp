#include "puzzle/flow/option_panel.h"
#include "canvas/app.h"
#include "canvas/sound.h"
#include "engine/bgm.h"
#include "framework/kit/node_helpers.h"
#include "progress/save.h"
#include "puzzle/view/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Bar, SoundOff, MusicOff };

constexpr auto switchOf(int number, float x, const char* icon, int offMark) {
    return table(pictureButton(number, "ui/Btn_option_b.png").at(x, -81), picture(icon).at(51, 47).in(number),
                 picture("ui/btn_close_03.png").at(51, 46).in(number).as(offMark));
}
constexpr auto folded = table(picture("ui/Board_option_a_back.png").anchor(1, 0).at(-32, -136).as(Bar),
                              pictureButton(OptionPanel::Option, "ui/Btn_option.png").at(-90, -81));
constexpr auto unfolded = table(switchOf(OptionPanel::Sound, -202, "ui/Icn_volumeon.png", SoundOff),
                                switchOf(OptionPanel::Music, -314, "ui/Icn_musicon.png", MusicOff),
                                pictureButton(OptionPanel::Exit, "ui/Btn_option_0.png").at(-426, -81));
}

bool OptionPanel::init(std::function<void(Button)> clicked) {
    m_widgets.start(addPanel(*this, app::window()), [this, clicked = std::move(clicked)](int number) {
        if (number == Sound || number == Music)
            restButton(*m_widgets.get<canvas::Button>(number));
        number == Sound ? switchSound() : number == Music ? switchMusic() : clicked(Button(number));
    });
    m_widgets.lay(folded);
    fold();
    updateEachStep();
    return true;
}

void OptionPanel::toggle() {
    if (m_state == Open)
        return fold();
    if (m_state == Unfolding)
        return;
    m_state = Unfolding;
    m_width = 0.18f;
    m_widgets.show(Bar, true);
    update(0);
}

void OptionPanel::fold() {
    m_state = Closed;
    m_widgets.show(Bar, false);
    for (const int button : {Sound, Music, Exit})
        m_widgets.remove(button);
}

void OptionPanel::update(float dt) {
    if (m_state != Unfolding)
        return;
    m_width = std::min(1.f, m_width + 3 * dt);
    m_widgets.node(Bar)->setScale({m_width, 1});
    if (m_width < 1)
        return;
    m_state = Open;
    m_widgets.lay(unfolded);
    showSwitches();
}

void OptionPanel::showSwitches() {
    m_widgets.show(SoundOff, !vqSave::the().isUseSound());
    m_widgets.show(MusicOff, !vqSave::the().isUseBgm());
}

void OptionPanel::switchSound() {
    vqSave& save = vqSave::the();
    save.setUseSound(!save.isUseSound());
    if (!save.isUseSound())
        effects::stopAll();
    save.saveConfig();
    showSwitches();
}

void OptionPanel::switchMusic() {
    vqSave& save = vqSave::the();
    save.setUseBgm(!save.isUseBgm());
    save.isUseBgm() ? vqBGM::the().resume() : vqBGM::the().pause();
    save.saveConfig();
    showSwitches();
}
}
