#include "canvas/files.h"
#include "progress/save_file.h"
#include "support/progress_fixture.h"
#include "support/source_dir.h"
#include <filesystem>

namespace {
struct OldSaves : NewGame {};

// Whoever has played an earlier version keeps all that he had. Never change such a file; add one when much is new.
TEST_F(OldSaves, loadForEver) {
    for (const auto& file : std::filesystem::directory_iterator(sourceDir + "/tests/progress/saves")) {
        const std::string saved = canvas::files::readWhole(file.path()).value_or("");
        ASSERT_TRUE(progress::writeSave("gp.vq", saved));
        save.initGame();
        ASSERT_TRUE(save.loadGame()) << file.path();
        const canvas::Json now = player.makeJsonValue(), then = canvas::Json::parse(saved).value_or(canvas::Json());
        for (const auto& [key, value] : then.members())
            EXPECT_EQ(now[key].dump(), value.dump()) << key << " of " << file.path();
    }
}
}
