// The gallery's page of the cards that no screen places.
#include "collection/layer_employee_list.h"
#include "collection/layer_user_grade_up_condition.h"
#include "devtools/gallery.h"

namespace {
using namespace canvas;

void showEmployees(Node& page) {
    devtools::startGame();
    // The sheet is measured in units of which 860 fill the page's height, so a page 1720 high
    // doubles it. listWidth is divided by the same scale and leaves 700 units for the panel beside
    // the list.
    const float scale = page.size().y / 860;
    Node* sheet = page.add(build<Node>());
    sheet->setScale(scale);
    const float listWidth = page.size().x / scale - 700;
    addCardList<vqLayerEmployeeList>(sheet, {20, 20, listWidth, 813})->initEmployeeList();
    auto* condition = sheet->add(build<vqLayerUserGradeUpCondition>());
    condition->initLayer({.unitIndex = 0});
    condition->setPosition({listWidth + 50, 230});
}

const devtools::GalleryPage employees{"Employees", showEmployees};
}
