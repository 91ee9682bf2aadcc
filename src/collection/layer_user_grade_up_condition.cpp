#include "collection/layer_user_grade_up_condition.h"
#include "engine/sprite.h"
#include "engine/sprite_manager.h"

void vqLayerUserGradeUpCondition::initLayer(const vqEmployeeCardData& data) {
    m_data = data;
    setAnchor({0, 0});
    if (Node* board = add(vqSpriteManager::the().makeVwsprite("ui/ui_227")))
        board->setAnchor({0, 0});
}
