// The player chooses who stands for them. The choice holds once the server has answered with it.
#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/window_common.h"
#include "net/errand.h"

class vqLayerCharacterSelectList;

class vqWindowSelectMainCharacter : public vqWindowCommon, public vqInventoryListener {
public:
    enum Button { Apply = 100, ChangeName };

    vqWindowSelectMainCharacter();
    ~vqWindowSelectMainCharacter() override;
    void initWindow();
    void updateWindow(); // all of it, after this step
    void selectCharacter(int character);
    void clickApply();
    void clickChangeName();

    void selectInventory(vqCommonScrollViewCardList*, int position, bool, canvas::Vec2) override;

private:
    void clicked(int button) override;
    void showAll();
    void updateNickname();
    void updatePortrait();
    void updateCharacterList(); // builds it anew
    void updateChangeNicknameButton();

    int m_selected = -1;
    net::Errand m_request;
    canvas::Weak<vqLayerCharacterSelectList> m_list;
    canvas::Weak<canvas::Node> m_portrait;
};

inline vqWindowSelectMainCharacter* g_windowSelectMainCharacter = nullptr;
