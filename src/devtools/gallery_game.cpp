// The gallery's pages of the game's own widgets: sprites by name, labels, buttons, windows.
#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/motion.h"
#include "devtools/gallery.h"
#include "engine/engine_root.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/resource_manager.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "engine/spine_sprite.h"
#include "engine/sprite_manager.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/kit/card_list.h"
#include "framework/kit/layer_game_asset.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/screen_notification_manager.h"
#include "framework/kit/window_common.h"
#include "gamedata/string_table.h"
#include "platform/desktop/device.h"
#include "progress/save.h"

namespace devtools {
using namespace canvas;
using framework::makeLabel;
namespace {

// The members are built in this order and destroyed in the reverse, so the device is there before
// the root and the game and outlasts both.
struct Managers { // what the pages need of the game
    platform::Desktop device;
    vqEngineRoot root;
    vqGame game;
};
}

void startGame() {
    // Pages call this freely, through Sheet or startOn; the setting up is done only while there is
    // no game yet.
    if (!vqGame::ifAny()) {
        // Comes before the loading below, which asks for files such as main_res.xml by their bare
        // names.
        files::setSearchPaths({"res/", "res/spine_data/", "res/spine_ui/", "res/spine_fx/", "res/spine_block/"});
        // Static, so that the managers stay until the program ends instead of going with the page
        // that first needed them.
        static std::unique_ptr<Managers> managers;
        managers = std::make_unique<Managers>();
        vqLogger::the().setLogLevel(vqLogger::Error);
        engine::settings::load();
        IS_SINGLE_MODE = true;
        vqStringManager::the().init();
        managers->game.resetGameData();
        managers->game.initShader();
        vqResourceManager::the().loadResourceFile("main_res.xml");
        vqResourceManager::the().loadResourceFile("gallery_res.xml");
    }
    // Stands outside the condition, so it runs for every page and not only for the first.
    initAppSizeInfo();
}

namespace {
// A place of the page, which is laid out for 1920 x 1000.
struct Sheet {
    Node* area;
    explicit Sheet(Node& page) {
        startGame();
        area = page.add(build<Node>());
        // The smaller ratio is taken so that the whole sheet fits. A page of 2400 by 1000 gives a
        // scale of 1 and, in the next step, a left margin of (2400 - 1920) / 2 = 240.
        area->setScale(std::min(page.size().x / 1920, page.size().y / 1000));
        area->setPosition({(page.size().x - 1920 * area->scale().x) / 2, 0});
    }
    template<class T> T* put(Ptr<T> node, float x, float y, float scale = 1) {
        // The game's makers may give nothing. Such a part is passed over, and a caller that goes
        // on to use the result has to check it.
        if (!node)
            return nullptr;
        T* put = area->add(std::move(node));
        put->setPosition({x, y});
        // A scale of 1 is not set at all, so a node that came with a scale of its own keeps it.
        if (scale != 1)
            put->setScale(scale);
        return put;
    }
    void name(std::string_view text, float x, float y) { put(makeLabel(text, 26, framework::onBoard), x, y); }
};

const GalleryPage sprites{"Sprites by name", [](Node& page) {
                              Sheet sheet(page);
                              vqSpriteManager& all = vqSpriteManager::the();
                              const auto show = [&](const char* id, const char* what, float x, float y) {
                                  sheet.name(what, x, y - 150);
                                  return sheet.put(all.makeVwsprite(id), x, y);
                              };
                              show("gallery/potato", "a picture", 240, 700);
                              show("gallery/hopping", "an animation", 720, 700);
                              vqVwSprite* list = show("gallery/things", "a list of states", 1200, 700);
                              // Runs on the sprite's own timer, so it ends with the sprite. The
                              // counter lives in the function and leads through the three states
                              // in turn.
                              if (list)
                                  list->every(2, [list, turn = 0]() mutable {
                                      list->setSpriteState(std::array{"clock", "hopping", "cup"}[size_t(turn++) % 3]);
                                  });
                              show("gallery/desk", "a composite", 1680, 700);
                              float x = 240;
                              for (const char* state : {"Stand", "Walk", "Sit", "Wave"}) {
                                  auto* person =
                                      sheet.put(vqSpineSprite::createSpriteWithBinaryFile(
                                                    "spine_data/Chr_001.json", "spine_data/Chr_001.atlas", 0.45f),
                                                x, 100);
                                  const std::vector<std::string> states = person->animations();
                                  const auto found = std::ranges::find(states, state);
                                  // If the wanted state is missing, another is chosen by column: x
                                  // of 240, 720, 1200 and 1680 give 0, 1, 2 and 3, taken round the
                                  // number of states. Having no states at all is asked first, as
                                  // it would mean dividing by zero. The result is a new string,
                                  // which the reference keeps alive.
                                  const std::string& shown = found != states.end() ? *found
                                                             : states.empty()      ? ""
                                                                              : states[size_t(x / 480) % states.size()];
                                  person->setSpriteState(shown);
                                  sheet.name(shown, x, 50);
                                  // Also steers the choice of a replacement state above, so the
                                  // step and the 480 there belong together.
                                  x += 480;
                              }
                          }};

const GalleryPage labels{
    "Game labels", [](Node& page) {
        Sheet sheet(page);
        const std::string words[] = {"A lovely day at the office!", "사무실의 즐거운 하루!", "オフィスの楽しい一日！"};
        float y = 880;
        for (const std::string& text : words) {
            // The index is the distance from the start of the array, which works only because text
            // is a reference to the element and not a copy. The language has to be set before the
            // labels of its row are made.
            vqSave::the().setLanguage(int(&text - words)); // which also chooses the font
            sheet.put(makeLabel(text, 44, framework::onBoard), 480, y);
            sheet.put(makeLabel(text, 44, framework::onTitle), 1440, y);
            sheet.put(build<vqLabelShadow>(text, 60, Align::Centre, Align::Centre, vqColorF{116, 57, 0, 1},
                                           vqColorF{255, 220, 90, 1}, true, Vec2{-1, -1}, false),
                      480, y - 100);
            sheet.put(makeLabel(text, 60, {{255, 255, 255}, {205, 91, 20}, 5}), 1440, y - 100);
            y -= 260;
        }
        // The save is shared by the whole game, so the last row's language would otherwise stay
        // for the labels below and for later pages.
        vqSave::the().setLanguage(vqSave::English);
        Menu* menu = sheet.area->add(build<Menu>());
        vqLabelShadow* count = sheet.put(makeLabel("0", 60, framework::onBoard), 1200, 80);
        // The label is the counter: each click reads its text as a number, adds one and writes it
        // back, so the text must always be a number.
        vqMenuItemSprite* held =
            makeMenu(menu, makeCommonPopupButton(framework::button::BlueGo), 0, {800, 140},
                     [count](Button&) { count->setString(std::to_string(std::stoi(count->getString()) + 1)); });
        held->setAutoClick(0.5f, 0.1f);
        sheet.name("Hold it", 640, 80);
    }};

const GalleryPage buttons{
    "Buttons", [](Node& page) {
        Sheet sheet(page);
        // Eight in a row, so the last one, 48, stands alone in the seventh row at 935 - 6 * 96 =
        // 359. The second argument is true for 7, 23 and 39, at the right end of every other row.
        for (int type = 0; type < 49; ++type)
            sheet.put(makeCommonPopupButton(type, type % 16 == 7), 130 + 237.f * float(type % 8),
                      935 - 96.f * float(type / 8), 0.7f);
        float x = 410;
        // The parts come from a list whose elements are const, so put receives a copy of each Ptr.
        for (const Ptr<Node>& button : {makePurchaseButton(2, false), makeAsesetButtonType("Buy", 2, 1200, false),
                                        makeAsesetButtonType2("Refill", 0, 12, true, false),
                                        makeAsesetButtonType3("Sale", 1, 900, 450, false, true)}) {
            sheet.put(button, x, 340, 0.9f);
            x += 380;
        }
        x = 200;
        for (const Ptr<Node>& button :
             {makeNormalButton(0), makeNormalButton(1), makeNormalButton(14), makeCommonSubmenu("Town", true),
              makeCommonSubmenu("Shop", false), makeCommonButton("Settings", false), makeAdButton("Free")}) {
            // The check is needed here, though put would pass over an empty part by itself. With
            // the same anchor in all of them, the parts line up by their middles; an empty one
            // leaves a gap, since x moves on regardless.
            if (button)
                button->setAnchor({0.5f, 0.5f});
            sheet.put(button, x, 215, 0.75f);
            x += 250;
        }
        x = 60;
        for (const Ptr<Node>& part :
             {makeMenuSubmenuButton("Daily", "ui/Label_B", "ui/Icn_New.png", true),
              makeMenuSubmenuButton("Weekly", "ui/Label_B", "", false), makeCommonCancelButtonType1(),
              makeCommonCancelButtonType2(), makeProfileTitleLayer("Office"),
              makeTalkBox({330, 110}, "Nice weather today!", 30), makeTalkBubble()}) {
            // These parts differ much in height, so they are set by their lower left corners and
            // stand on one line.
            if (part)
                part->setAnchor({0, 0});
            sheet.put(part, x, 15, 0.8f);
            x += 275;
        }
    }};

struct Cards : vqCommonScrollViewCardList {
    // Set here so that they stand before fill asks for the layout. Four cards and three gaps take
    // 4 * 220 + 3 * 20 = 940 of the 960 that CardWindow gives.
    Cards() {
        m_cardSize = {220, 220};
        m_cardGap = {20, 20};
        m_columns = 4;
    }
    void fill(int count) {
        initCommonLayerInfo(count);
        for (int i = 0; i < count; ++i) {
            // What is the same on every card is described once, and its place (110, 110) is the
            // middle of 220. The icon and the number are added for each card.
            static constexpr framework::Widget card[] = {
                framework::slice("ui/Board_popup01_34.34.02", 220, 220).at(110, 110)};
            Node* place = add(build<Node>());
            place->setPosition(getCardPos(i));
            framework::Widgets widgets;
            widgets.start(place, {});
            widgets.lay(card);
            // The pictures repeat after fourteen cards, while the numbers go on to the end.
            widgets.add(framework::icon(i % 14).at(110, 130));
            widgets.add(framework::label("", 30).at(110, 40), "No. " + std::to_string(i + 1));
        }
    }
};

struct CardWindow : vqWindowCommon {
    void initWindow() {
        static constexpr auto look = framework::frame("msg_information", 1113, 880);
        lay(look);
        // Comes after lay, since the cards go on the board that was laid out there. The 26 cards
        // make seven rows, 7 * 220 + 6 * 20 = 1660 high, in a view of 640, so there is plenty to
        // scroll.
        addCardList<Cards>(board(), {80, 60, 960, 640})->fill(26);
        popIn();
    }
};

struct WindowByHand : vqWindowCommon {
    void initWindow() {
        static constexpr auto look = framework::table(framework::board("ui/Board_N_J02", 1080, 1010));
        lay(look);
        // The offset is written in the design's units and brought to the screen's scale before it
        // is added to the board's place.
        setProgressTime(getCommonBgPos() + Vec2{244, -200} * g_defaultScale.x, 3725);
        // The bar in the text begins a new line, and the tag colours the words inside it.
        addExplanationWindow("This paper explains, with <color=0xd03020ff>coloured</color> words|and on two lines.");
        addOkButton();
    }
};

void backKeyClosesWindows(Node& page) {
    // The key's number is ignored, so any released key counts. While something listens for the
    // back button the game gets the key; when nothing is left, it leads back to the gallery.
    const auto released = [](int) {
        if (vqGame::the().getKeyboardListerForBackButtonSize() > 0)
            vqGame::the().clickBackButton(nullptr);
        else
            app::show(galleryPage(""));
    };
    page.listen(KeyUp{.released = released, .swallow = true});
}

const GalleryPage everyWindow{
    "Every window", [](Node& page) {
        Sheet sheet(page);
        Menu* menu = sheet.area->add(build<Menu>());
        int n = 0;
        for (const auto& [name, open] : framework::ListedWindow::all()) {
            Ptr<Node> face = makeScale9Button("ui/Btn_N_B");
            face->setSize({360, 60});
            vqLabelShadow* label = face->add(makeCommonButtonText(name, "ui/Btn_N_B", false, 28));
            label->setPosition({180, 31});
            // Keeps a long name within 330 of the button's 360.
            framework::fit(*label, 330);
            // Five in a row: the window numbered 6 is at 20 + 380 = 400 across and 940 - 66 = 874
            // up. The function keeps its own copy of open, which it needs after the loop has gone
            // on.
            makeMenu(menu, std::move(face), n, {20 + 380.f * float(n % 5), 940 - 66.f * float(n / 5)},
                     [open = open](Button&) { open(app::scene()); });
            ++n;
        }
        backKeyClosesWindows(page);
    }};

const GalleryPage windows{
    "Windows", [](Node& page) {
        Sheet sheet(page);
        Menu* menu = sheet.area->add(build<Menu>());
        // The height is kept inside the function and falls by 125 with each offer, from 860 to 235
        // for the six below. It also serves as the button's number, so every button has a
        // different one.
        auto offer = [&, y = 860.f](const char* what, Task open) mutable {
            Ptr<Node> face = makeScale9Button("ui/Btn_B02");
            face->setSize({700, 110});
            face->add(makeCommonButtonText(what, "ui/Btn_B02", false, 44))->setPosition({350, 57});
            makeMenu(menu, std::move(face), int(y), {610, y}, [open = std::move(open)](Button&) { open(); });
            y -= 125;
        };
        vqGameResourceData owned;
        owned.setValue(0, 3);
        owned.setValue(1, 12);
        owned.setValue(2, 1250);
        // The amounts are stored before the bars are made, so that they are there when the bars
        // are built.
        vqSave::the().setAsset(owned);
        const std::pair<int, float> bars[] = {{0, 295}, {2, 603}, {1, 970}, {101, 1280}}; // as in the town
        for (const auto& [asset, x] : bars)
            sheet.put(build<vqLayerGameAsset>(asset, asset == 1 || asset == 2), x, 900);
        // The windows are opened on the scene and not on the sheet, so they are not shrunk with
        // it.
        offer("Two questions", [] {
            vqPopupWindowManager& popups = vqPopupWindowManager::the();
            popups.addPopupWindow({.parent = app::scene(),
                                   .message = "Shall we start with a cup of coffee?",
                                   .title = "Good morning",
                                   .button1 = framework::offer::Cancel,
                                   .button2 = framework::offer::Ok});
            popups.addPopupWindow(
                {.parent = app::scene(),
                 .message = "<color=0xd03020ff>Red</color> words and <color=0x2070d0ff>blue</color> ones|on two lines",
                 .title = "Colours",
                 .semiHtml = true});
        });
        offer("Cards", [] { openWindow<CardWindow>(app::scene()); });
        offer("Laid out by hand", [] { openWindow<WindowByHand>(app::scene()); });
        offer("A notice", [] { vqScreenNotificationManager::the().addNotification(nullptr, "The cake is ready"); });
        offer("More coins", [] { vqSave::the().addAsset(vqGameResourceData::Coin, 250000); });
        offer("A question of the device",
              [] { vqEngineRoot::the().showQuestionMessageBox("Update", "Go to the store page now?", nullptr); });
        // The page moves the notices on itself, handing over the same length of time as the
        // timer's interval, so that their time runs at the true pace.
        sheet.area->every(stepSeconds, [] { vqScreenNotificationManager::the().update(stepSeconds); });
        backKeyClosesWindows(page);
    }};
}
}
