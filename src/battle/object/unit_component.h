#pragma once
#include "battle/object/default_object.h"

namespace battle {

class UnitComponent : public vqObjectComponent { // one that only a vqDefaultObject holds
public:
    using vqObjectComponent::vqObjectComponent;

protected:
    vqDefaultObject& owner() const { return static_cast<vqDefaultObject&>(*getParents()); }
};
}
