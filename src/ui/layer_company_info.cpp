#include "ui/layer_company_info.h"
#include "progress/save.h"

using namespace framework;

namespace {
enum { Bar = 1, Stars };
constexpr auto look =
    table(figure("Star_Bar", "Town_Gui", "Idle").as(Bar), figure("Star_Icn", "Town_Gui", "Idle").at(-103, 10).in(Bar),
          label("", 40, onTitle).at(2, 2).fit(130).z(2).in(Bar).as(Stars));
}

bool vqLayerCompanyInfo::init() {
    m_widgets.start(this, {});
    m_widgets.lay(look);
    updateInfo();
    updateEachStep();
    return true;
}

void vqLayerCompanyInfo::updateInfo() {
    m_widgets.setText(Stars, std::to_string(vqSave::the().getAsset(vqGameResourceData::Star)));
}
