/*
 * Checks which profile a device gets from its memory, its texture formats and the game's rules. A
 * fake device supplies the memory, and the formats are set on the engine's graphics device. Both
 * must be in place before ApplyRules runs.
 */
#include "client/features/script_rendering/frames/profile_selector.h"

#include <gtest/gtest.h>

#include "engine/graphics/graphics_device.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/installed.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

TEST(ProfileSelector, ChoosesByMemoryAndTextures) {
  const std::string withoutAstc = R"({"android": {"high": {"textureSupportASTC": false}}})";
  const std::string withLessMemory = R"({"android": {"high": {"memory": 2048}}})";
  // The limit, 3072 by default, is compared with the rounded memory: 2816 counts as 3072 and
  // passes, 2815 counts as 2560 and fails. With a limit of 2048, 2300 counts as 2048 and passes,
  // while 1700 counts as 1536.
  const struct {
    int Memory;
    bool HasAstc;
    std::string Rules;
    std::string Profile;
  } cases[] = {
      {4096, false, "null", "low"},         {4096, true, "null", "high"},        {2816, true, "null", "high"},
      {2815, true, "null", "low"},          {3072, false, withoutAstc, "high"},  {2300, true, withLessMemory, "high"},
      {2300, false, withLessMemory, "low"}, {1700, true, withLessMemory, "low"},
  };
  const Stage stage;
  const auto device = Installed<IDevice, FakeDevice>();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Rules + " " + std::to_string(each.Memory));
    device->Facts.MemoryMegabytes = each.Memory;
    auto& formats = Engine::Current().Get<GraphicsDevice>().CompressedFormats;
    // The graphics device is shared by the cases, so the formats of the previous one have to go.
    formats.clear();
    if (each.HasAstc) formats.insert(TextureFormat::Astc5x5);

    ProfileSelector selector;
    EXPECT_EQ(selector.FindProfile().Name(), "low");
    selector.ApplyRules(Json::Parse(each.Rules));
    EXPECT_EQ(selector.FindProfile().Name(), each.Profile);
  }
}

TEST(ProfileSelector, RoundsTheMemory) {
  const Stage stage;
  const auto device = Installed<IDevice, FakeDevice>();
  // Halves go to the even multiple: 2816 is 5.5 * 512 and goes up to 6 * 512, while 3328 is 6.5 *
  // 512 and goes down to it.
  for (const auto& [memory, rounded] : {std::pair(2815, 2560), {2816, 3072}, {3200, 3072}, {3328, 3072}, {0, 0}}) {
    device->Facts.MemoryMegabytes = memory;
    EXPECT_EQ(ProfileSelector::GetAffectiveMemory(), rounded) << memory;
  }
}

}  // namespace
}  // namespace qs::script_rendering
