#pragma once
#include "framework/kit/window_common.h"
#include "net/errand.h"

class vqLayerGiftData;
class vqLayerGiftDataList;

// The gifts that the server holds for the player. Without a server it is empty.
class vqWindowGiftBox : public vqWindowCommon {
public:
    static constexpr std::string_view everyGift = "-1"; // as a key
    static vqWindowGiftBox* make(canvas::Node* parent, int z);
    ~vqWindowGiftBox() override;

    void requestGiftList();
    void receiveGift(vqLayerGiftData& card);
    void receiveGift(std::string_view key);
    static std::vector<std::string> getGift(std::string_view key); // the keys of the gifts that it means
    void refreshWindow();

private:
    void initGiftListWindow();
    void markReceived(std::span<const std::string> keys);
    void showReceived();

    canvas::Weak<vqLayerGiftDataList> m_cards;
    net::Errand m_errand;
};

inline vqWindowGiftBox* g_windowGiftBox = nullptr;
