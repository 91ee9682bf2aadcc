// What the player's company holds: employees, products that are made or sold, decorations.
#pragma once
#include "canvas/json.h"

class vqGameDataStat;
struct vqGameDataDeco;
struct vqGameDataProduct;
struct vqGameDataUnit;

// What is saved of each; the compiler wants a row for every member in inventory.cpp.
struct InventoryFields {
    int gameProgressDataType = 0, gameProgressDataState = 0;
    int64_t uniqueIndex = -1;
    int64_t currentActionUniqueIndex = -1; // the record that this one works for
    int currentGameProgressType = -1;      // 1: in action
};
struct ProduceFields {
    int itemDataIndex = -1; // the row of the unit or the product
    int produceType = -1;   // of a product: 1 makes it, 2 sells it
    int stockSize = 0;      // of a product on sale
    int producedProductSize = 0, remainProduceProductSize = 0, allProduceProductSize = 0; // done, to do, ordered
    float produceTime = 0, maxProduceTime = 0; // spent on the present one, needed for each
    int64_t timeForUpdate = 0;
};
struct EmployeeFields {
    int currentRank = 100, currentDepartment = -1;
};
struct DecoFields {
    int decoSetId = -1, level = -1, variation = -1;
};

class vqGameProgressDataCommon : public InventoryFields {
public:
    enum Kind { Employee = 1, Product = 2, Deco = 3 };
    virtual ~vqGameProgressDataCommon() = default;
    static std::unique_ptr<vqGameProgressDataCommon> make(int kind); // null: no kind of ours

    virtual void update() {}
    virtual int getMaxCapacity() const { return 0; }
    virtual canvas::Json makeJsonValue() const;
    virtual bool initFromJsonValue(const canvas::Json&);

    int kind() const { return gameProgressDataType; }
    void setNewMark(bool on) { gameProgressDataState = on ? gameProgressDataState | 1 : gameProgressDataState & ~1; }
    bool isNewMark() const { return gameProgressDataState & 1; }
    void setInAction(bool on, int64_t forWhom);
    bool isInAction() const { return currentGameProgressType == 1; }

protected:
    explicit vqGameProgressDataCommon(Kind kind)
        : InventoryFields{.gameProgressDataType = kind} {}
};

class vqGameProgressDataProduceCommon : public vqGameProgressDataCommon, public ProduceFields {
public:
    canvas::Json makeJsonValue() const override;
    bool initFromJsonValue(const canvas::Json&) override;

protected:
    explicit vqGameProgressDataProduceCommon(Kind);
};

class vqGameProgressDataEmployee : public vqGameProgressDataProduceCommon, public EmployeeFields {
public:
    vqGameProgressDataEmployee()
        : vqGameProgressDataProduceCommon(Employee) {}
    const vqGameDataUnit* getGameData() const;
    const vqGameDataStat* getStat() const; // at the present rank
    canvas::Json makeJsonValue() const override;
    bool initFromJsonValue(const canvas::Json&) override;
};

// Work goes on while the game is closed. What is done waits until it is gathered.
class vqGameProgressDataProduct : public vqGameProgressDataProduceCommon {
public:
    enum { Making = 1, Selling = 2 };
    vqGameProgressDataProduct()
        : vqGameProgressDataProduceCommon(Product) {}
    const vqGameDataProduct* getGameData() const;
    int getMaxCapacity() const override;
    bool isFullCapacity() const { return 2 * remainProduceProductSize >= getMaxCapacity(); } // spare
    int getProductProduceTime(int count) const; // spare; to make them or to sell them, in seconds
    void update() override;                     // by the clock
    void updateProduce(float seconds);

    void startProduce(int count, std::span<const int64_t> workers); // spare
    void cancelProduce(bool notify);                                // spare
    void gatherProduct(bool notify);                                // to the stock, or into coins
    bool isProduceCompleted() const { return !isInAction() && producedProductSize > 0; }

private:
    void endProduce(bool notify);
    void endAllProduceAction();
};

class vqGameProgressDataDeco : public vqGameProgressDataCommon, public DecoFields {
public:
    vqGameProgressDataDeco()
        : vqGameProgressDataCommon(Deco) {}
    std::vector<const vqGameDataDeco*> getGameDataDeco() const;
    canvas::Json makeJsonValue() const override;
    bool initFromJsonValue(const canvas::Json&) override;
};
