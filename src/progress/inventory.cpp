/*
 * Saves and loads the player's employees, products and decorations, and runs the work of the
 * products. The levels of the class tree add their rows to one flat JSON object and read them back
 * from it. A run begins in startProduce; update turns the clock into seconds, and updateProduce
 * moves finished pieces from those to do to those done. endProduce only stops the run: the workers
 * stay bound and the result unbooked until gatherProduct, which clears the record for the next
 * run.
 */
#include "progress/inventory.h"
#include "engine/lib.h"
#include "framework/kit/screen_notification_manager.h"
#include "framework/kit/texts.h"
#include "gamedata/company.h"
#include "gamedata/organisation.h"
#include "gamedata/string_table.h"
#include "gamedata/town.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"
#include "progress/save.h"

namespace {
using progress::json, progress::JsonField;

using Common = vqGameProgressDataCommon;
// The rows are typed by InventoryFields because a pointer to an inherited member belongs to the
// struct that declares it. Their order counts in reading: FromTheFirst(5) makes these five
// necessary, so a new member goes to the end and leaves that number alone, or old records would
// fail.
constexpr JsonField<InventoryFields> commonFields[] = {
    json<&Common::uniqueIndex>("uniqueIndex"), json<&Common::currentActionUniqueIndex>("currentActionUniqueIndex"),
    json<&Common::gameProgressDataType>("gameProgressDataType"),
    json<&Common::gameProgressDataState>("gameProgressDataState"),
    json<&Common::currentGameProgressType>("currentGameProgressType")};

using Produce = vqGameProgressDataProduceCommon;
// The two times need jsonExact, as a plain float row would lose the part of a second already spent
// on a piece.
constexpr JsonField<ProduceFields> produceFields[] = {
    json<&Produce::itemDataIndex>("itemDataIndex"),
    json<&Produce::produceType>("produceType"),
    json<&Produce::stockSize>("stock_size"),
    json<&Produce::producedProductSize>("produced_product_size"),
    json<&Produce::remainProduceProductSize>("remain_produce_product_size"),
    json<&Produce::allProduceProductSize>("all_produce_product_size"),
    progress::jsonExact<&Produce::produceTime>("produceTime"),
    progress::jsonExact<&Produce::maxProduceTime>("maxProduceTime"),
    json<&Produce::timeForUpdate>("m_timeForUpdate"),
};

using Employee = vqGameProgressDataEmployee;
constexpr JsonField<EmployeeFields> employeeFields[] = {json<&Employee::currentRank>("currentRank"),
                                                        json<&Employee::currentDepartment>("currentDepartment")};

using Deco = vqGameProgressDataDeco;
constexpr JsonField<DecoFields> decoFields[] = {json<&Deco::decoSetId>("decoSetId"), json<&Deco::level>("level"),
                                                json<&Deco::variation>("variation")};

// Without a manager the message is dropped, and its text isn't even formatted.
template<class... A> void tell(std::string_view key, const A&... values) {
    if (auto notices = vqScreenNotificationManager::ifAny())
        notices->addNotification(nullptr, vqStringManager::the().format(key, values...), {116, 57, 0, 1},
                                 {255, 255, 255, 1});
}
}

// The class has to be right before initFromJsonValue is called, since the virtual call decides
// which rows are read.
std::unique_ptr<Common> Common::make(int kind) {
    switch (kind) {
    case Kind::Employee: return std::make_unique<vqGameProgressDataEmployee>();
    case Kind::Product: return std::make_unique<vqGameProgressDataProduct>();
    case Kind::Deco: return std::make_unique<vqGameProgressDataDeco>();
    }
    return nullptr;
}

// Switching off stores -1 whatever forWhom says.
void Common::setInAction(bool on, int64_t forWhom) {
    currentGameProgressType = on ? 1 : -1;
    currentActionUniqueIndex = on ? forWhom : -1;
}

canvas::Json Common::makeJsonValue() const {
    auto object = canvas::Json::object();
    progress::writeFields(object, *this, commonFields);
    return object;
}
bool Common::initFromJsonValue(const canvas::Json& object) {
    return progress::readFields(object, *this, commonFields, progress::FromTheFirst(5));
}

Produce::vqGameProgressDataProduceCommon(Kind kind)
    : Common(kind) {
    // Starting from 0, the first update would take the whole clock reading for time worked.
    // Loading replaces this value with the saved one, which is how the time with the game closed
    // gets counted.
    timeForUpdate = vqLib::getTimeMilliSec();
}

canvas::Json Produce::makeJsonValue() const {
    auto object = Common::makeJsonValue();
    progress::writeFields(object, *this, produceFields);
    return object;
}
bool Produce::initFromJsonValue(const canvas::Json& object) {
    // With && the rows of this class would stay unread once a common one is damaged. & runs both
    // readers and is true only when both are sound.
    return Common::initFromJsonValue(object) &
           progress::readFields(object, *this, produceFields, progress::FromTheFirst(9));
}

canvas::Json Employee::makeJsonValue() const {
    auto object = Produce::makeJsonValue();
    progress::writeFields(object, *this, employeeFields);
    return object;
}
bool Employee::initFromJsonValue(const canvas::Json& object) {
    return Produce::initFromJsonValue(object) &
           progress::readFields(object, *this, employeeFields, progress::FromTheFirst(2));
}

const vqGameDataUnit* Employee::getGameData() const {
    return vqGameDataUnitManager::the().getCommonGameDataByIndex(itemDataIndex);
}

// The promotion row of the present rank goes before the unit's own stat. Null means that neither
// row exists, so callers have to check.
const vqGameDataStat* Employee::getStat() const {
    auto promotion = vqGameDataEmployeePromotionManager::the().getGameDataEmployeePromotion(itemDataIndex, currentRank);
    auto unit = getGameData();
    return promotion ? &promotion->stat : unit ? &unit->stat : nullptr;
}

const vqGameDataProduct* vqGameProgressDataProduct::getGameData() const {
    return vqGameDataProductManager::the().getCommonGameDataByIndex(itemDataIndex);
}

// 0 when the product is neither made nor sold, as in a new record with produceType -1.
int vqGameProgressDataProduct::getMaxCapacity() const {
    return produceType == Selling  ? player().getMaxSellOnceCount()
           : produceType == Making ? player().getMaxProduceOnceCount()
                                   : 0;
}

int vqGameProgressDataProduct::getProductProduceTime(int count) const {
    auto row = getGameData();
    if (!row)
        return 0;
    return int(produceType == Selling  ? row->getSellTime(count)
               : produceType == Making ? row->getProduceTime(count)
                                       : 0);
}

void vqGameProgressDataProduct::update() {
    // A clock that was set back counts as no time passed, and timeForUpdate then follows the new
    // clock. Otherwise 2500 ms become 2.5 seconds.
    auto now = vqLib::getTimeMilliSec(), passed = std::max<int64_t>(now - timeForUpdate, 0);
    timeForUpdate = now;
    updateProduce(float(passed) / 1000);
}

// Finishes as many pieces as the time allows and keeps the rest of it. With 20 seconds spent, 5
// more passed, 10 needed for each and 4 to do, 2 get done, 5 seconds carry over and 2 remain.
void vqGameProgressDataProduct::updateProduce(float seconds) {
    if (!isInAction())
        return;
    produceTime += seconds;
    int done = std::max(remainProduceProductSize, 0);
    // A time of 0 for each piece would divide by zero, so then all that remain are done at once.
    // The minimum is taken before the cast to int, because a very long absence could give a
    // quotient too large for it.
    if (maxProduceTime > 0)
        done = int(std::min(float(done), std::floor(produceTime / maxProduceTime)));
    produceTime -= float(done) * maxProduceTime;
    producedProductSize += done;
    remainProduceProductSize -= done;
    if (remainProduceProductSize <= 0)
        endProduce(true);
}

void vqGameProgressDataProduct::startProduce(int count, std::span<const int64_t> workers) {
    auto row = getGameData();
    // producedProductSize isn't touched here; endAllProduceAction has set it to 0 after the last
    // gathering.
    remainProduceProductSize = allProduceProductSize = count;
    produceTime = 0;
    // Without a row the time is 0, and the next update finishes the whole order.
    maxProduceTime = row ? row->getProduceTime(1) : 0;
    timeForUpdate = vqLib::getTimeMilliSec();
    currentGameProgressType = 1;
    // Each worker found is bound to this product's uniqueIndex, the same one endAllProduceAction
    // uses to set them free.
    for (auto worker : workers)
        if (auto record = player().getGameProgressData(worker))
            record->setInAction(true, uniqueIndex);
}

// Leaves producedProductSize alone, so isProduceCompleted turns true if anything was done.
void vqGameProgressDataProduct::endProduce(bool notify) {
    currentGameProgressType = -1;
    setNewMark(true);
    auto row = getGameData();
    if (notify && row)
        tell(produceType == Selling ? "msg_43" : "msg_42", row->name);
}

void vqGameProgressDataProduct::gatherProduct(bool notify) {
    auto row = getGameData();
    auto name = row ? row->name : "";
    if (produceType == Selling) {
        int64_t coins = row ? row->sellPrice * producedProductSize : 0;
        // Stock falls at gathering, not while the sale runs. With 10 in stock, 3 sold and a price
        // of 50, this leaves 7 and pays 150.
        stockSize = std::max(stockSize - producedProductSize, 0);
        vqSave::the().addAsset(vqGameResourceData::Coin, coins);
        player().addProductSellCount(itemDataIndex, producedProductSize);
        if (notify && producedProductSize > 0)
            tell("msg_41", name, getMoneyString(coins));
    } else if (produceType == Making) {
        auto shelf = player().getGameProgressDataProduct(itemDataIndex, Selling);
        // Goods on sale are a record of their own with the same itemDataIndex. The first batch
        // creates it, and shelf is taken before made is moved away, as made is empty afterwards.
        if (!shelf) {
            auto made = std::make_unique<vqGameProgressDataProduct>();
            shelf = made.get();
            shelf->itemDataIndex = itemDataIndex;
            shelf->produceType = Selling;
            player().addGameProgressDataInventory(std::move(made), -1, false);
        }
        shelf->stockSize += producedProductSize;
        player().addProductProduceCount(itemDataIndex, producedProductSize);
        if (notify && producedProductSize > 0)
            tell("msg_36", name, producedProductSize);
    }
    setNewMark(false);
    vqSave::the().reserveSaveGame();
    // Has to come last: it sets producedProductSize to 0, which the booking and the messages above
    // still need.
    endAllProduceAction();
}

// A completed run is left for gatherProduct. One that is cut short books the pieces done so far,
// and the rest of the order is dropped.
void vqGameProgressDataProduct::cancelProduce(bool notify) {
    if (isProduceCompleted())
        return;
    if (notify)
        tell("msg_39");
    gatherProduct(notify);
}

void vqGameProgressDataProduct::endAllProduceAction() {
    producedProductSize = remainProduceProductSize = 0;
    currentGameProgressType = -1;
    for (auto worker : player().getGameProgressDataInventoryUniqueListInAction(uniqueIndex))
        player().getGameProgressData(worker)->setInAction(false, -1);
}

std::vector<const vqGameDataDeco*> Deco::getGameDataDeco() const {
    return vqGameDataDecoManager::the().getGameDataDeco(decoSetId, level, variation);
}

canvas::Json Deco::makeJsonValue() const {
    auto object = Common::makeJsonValue();
    progress::writeFields(object, *this, decoFields);
    return object;
}
bool Deco::initFromJsonValue(const canvas::Json& object) {
    return Common::initFromJsonValue(object) &
           progress::readFields(object, *this, decoFields, progress::FromTheFirst(3));
}
