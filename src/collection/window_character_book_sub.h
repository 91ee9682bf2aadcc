// What one tab of the book shows: its list, or the page of one entry. A person's page is in
// window_character_book_person.cpp, its button for boosts in window_character_book_boost.cpp.
#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/window_common.h"

class vqLayerCharacterBookList;
class vqLayerCharacterSkinList;
class vqWindowCharacterBook;
struct vqGameDataCollection;
struct vqGameDataUnit;

class vqWindowCharacterBookSub : public vqWindowCommon, public vqInventoryListener {
public:
    enum Button { ApplySkin = 100, BuySkin, CollectAll, Boost };

    vqWindowCharacterBookSub();
    ~vqWindowCharacterBookSub() override;
    void initWindow(vqWindowCharacterBook* book, int kind);
    void update(float dt) override;
    void clickBackbutton() override { clickBack(); }
    std::string getTitle() const;

    void selectInventory(vqCommonScrollViewCardList*, int position, bool, canvas::Vec2) override;
    void clickInventory(vqCommonScrollViewCardList*, int position, bool, canvas::Vec2) override;
    void touchEndInventory(vqCommonScrollViewCardList*, int position) override;

    void selectSkin(const std::string& skin); // tries it on
    void applyCurrentSkin();
    void updateSkinList(); // after a purchase
    void nextShowApplySkinEffect() { m_playApplyEffect = true; }
    void showEnergyCellCharacter(int character); // their page at once, in the outfit that the hearts window offers

private:
    enum class Page { None, List, Detail };
    void initUi(Page);
    void clicked(int button) override;
    void clickBack();
    void followCloseChain();
    void setCardScale(vqCommonScrollViewCardList*, int position, float scale);
    void updateCollectionList();
    void updateCheckGetAllMenu();
    void openEntry(const vqGameDataCollection&);
    void updateCollectionDetail();

    int character() const;
    void updateCollectionDetailCharacter();
    void updateCollectionDetailCharacterSpine(const std::string& skin);
    void updateCollectionDetailCharacterProfile(const vqGameDataUnit&);
    void updateCollectionDetailCharacterPuzzleStat(const vqGameDataUnit&);
    void updateCollectionDetailCharacterSkin(const vqGameDataUnit&);
    void updateSkinMenu();
    void offerSelectedSkin();
    void addSkinButton(Button);
    void showApplySkinEffect();

    void aimBoost(const std::string& skin);
    void offerBoostSkin();
    void makeSmartBtn(int character, const std::string& skin);
    void openBoostMachine();

    vqWindowCharacterBook* m_book = nullptr; // it lies on that
    int m_kind = -1;
    Page m_page = Page::None, m_pendingPage = Page::None;
    const vqGameDataCollection* m_entry = nullptr;
    float m_savedScroll = 0; // in percent
    framework::Widgets m_detail, m_boost;
    canvas::Weak<vqLayerCharacterBookList> m_list;
    canvas::Weak<vqLayerCharacterSkinList> m_skinList;
    canvas::Weak<canvas::Node> m_portraitHolder, m_portrait;
    std::string m_selectedSkin; // empty until one is tapped
    bool m_playApplyEffect = false;
};

inline vqWindowCharacterBookSub* g_windowCharacterBookSub = nullptr;
