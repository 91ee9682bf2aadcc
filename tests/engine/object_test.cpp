/*
 * Checks messages, objects with their components, and the manager that updates objects. Part is
 * the probe: each update writes its name to a shared log and then runs a piece of work, which lets
 * a test change the lists while they are being run through. The log then shows who was updated and
 * in which order.
 */
#include "engine/object_manager.h"
#include "support/engine_fixture.h"
#include <gtest/gtest.h>

namespace {
using canvas::build;
using Texts = std::vector<std::string>;

struct Part : vqObjectComponent {
    // Held by reference, so the log has to outlive the part; the tests declare it before the
    // object.
    Texts& log;
    std::function<void(Part&)> work;
    Part(std::string name, int queue, Texts& log, std::function<void(Part&)> work = {})
        : vqObjectComponent(std::move(name), queue)
        , log(log)
        , work(std::move(work)) {}
    void update(float) override {
        log.push_back(getName());
        if (work)
            work(*this);
    }
};

TEST(Message, readsOtherKindsAsNothing) {
    vqMessage message(7);
    message.addMessage(2.5f);
    message.addMessage("text");
    EXPECT_EQ(message.getMessageInt(0), 7);
    EXPECT_EQ(message.getMessageFloat(1), 2.5f);
    // Three ways to get 0: item 1 is a float, item 0 is an int and not a long, and there is no
    // item 9.
    EXPECT_EQ(message.getMessageInt(1) + message.getMessageLong(0) + message.getMessageInt(9), 0);
    EXPECT_EQ(message.getMessageString(2), "text");
}

TEST(Object, updatesItsComponentsInOrder) {
    Texts log;
    auto object = build<vqObject>();
    object->addGameComponent(std::make_shared<Part>("ten", 10, log));
    // This part changes the component list in the middle of an update. "late" has queue 1 but
    // joins only in the next update, where it runs before "ten" with queue 10.
    object->addGameComponent(std::make_shared<Part>("five", 5, log, [&](Part& part) {
        part.getParents()->addGameComponent(std::make_shared<Part>("late", 1, log));
        part.removeMeFromParents();
    }));
    object->addGameComponent(std::make_shared<Part>("ten", 1, log)); // the name is taken
    object->update(0);
    EXPECT_EQ(log, (Texts{"five", "ten"}));
    object->update(0);
    EXPECT_EQ(log, (Texts{"five", "ten", "late", "ten"}));
    EXPECT_FALSE(object->isExistGameComponent("five"));
    // With true the new part replaces the one of the same name, and its queue 0 now puts it before
    // "late". Without the flag the taken name was refused above.
    object->addGameComponent(std::make_shared<Part>("ten", 0, log), true);
    log.clear();
    object->update(0);
    EXPECT_EQ(log, (Texts{"ten", "late"}));
}

TEST(Object, isForgottenByComponentsThatOutliveIt) {
    Texts log;
    auto object = build<vqObject>();
    const auto part = std::make_shared<Part>("part", 0, log);
    object->addGameComponent(part);
    // Removed this way, the part still names its former object. Once that object is gone,
    // removeParents() must not reach for it.
    object->removeGameComponent("part", true);
    EXPECT_EQ(part->getParents(), object.get());
    object = nullptr;
    part->removeParents();
    EXPECT_EQ(part->getParents(), nullptr);
}

TEST(ObjectManager, takesDeadAndLostObjectsOut) {
    Engine engine;
    Texts log;
    vqObjectManager manager;
    canvas::Scene* scene = canvas::app::scene();
    const auto add = [&](std::string name, std::function<void(Part&)> work = {}) {
        vqObject* object = scene->add(build<vqObject>());
        object->addGameComponent(std::make_shared<Part>(std::move(name), 0, log, std::move(work)));
        manager.addObject(object);
        return object;
    };
    // The id is fetched now because the object is gone after the first update.
    const int64_t dies = add("dies", [](Part& part) { part.removeParents(); })->getUniqueId();
    vqObject* lost = add("lost");
    add("removes all", [&](Part&) {
        // The first update logs three names and the second one more, as "lost" has left. Only the
        // third brings the log to five, and the manager is emptied during its own update.
        if (log.size() > 4)
            manager.removeAllObject();
    });
    auto buff = build<vqObject>();
    // The object is in no scene, so the manager alone keeps it alive; seen shows when it lets go.
    canvas::Weak<vqObject> seen = buff;
    manager.addOwnObject(std::move(buff));
    manager.update(0);
    EXPECT_EQ(manager.getObject(dies), nullptr);
    EXPECT_TRUE(seen);
    lost->leave();
    manager.update(0);
    manager.update(0);
    EXPECT_EQ(log, (Texts{"dies", "lost", "removes all", "removes all", "removes all"}));
    EXPECT_FALSE(seen);
    EXPECT_TRUE(scene->children().empty());
}
}
