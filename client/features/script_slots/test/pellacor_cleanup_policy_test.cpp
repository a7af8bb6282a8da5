/*
 * Checks which downloaded game files the cleanup may delete: those of a configured game stay, in
 * the cache and unpacked, while those of unknown names may go.
 */
#include <gtest/gtest.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/slots/player/slot_cleanup_service.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"

namespace qs::script_slots {
namespace {

TEST(PellacorCleanupPolicyTest, KeepsTheGamesOfTheLobbyAndTheOpenGame) {
  app::ClientStage stage;
  stage.StartToLobby();
  auto& configuration = stage.Get<slots::ISlotsAssetsConfigurationWriteModel>();
  configuration.SetAllAssets({"reels"});
  // The asset lies one folder deeper than the path asked about below, so the folder that holds it
  // must be kept too.
  configuration.AddAsset(nullptr, "/unpacked/reels/art", false);

  const auto& policy = stage.Get<slots::ISlotCleanupPolicy>();
  EXPECT_FALSE(policy.CanDeleteCompressedAsset("/cache/reels"));
  EXPECT_TRUE(policy.CanDeleteCompressedAsset("/cache/removed"));
  EXPECT_FALSE(policy.CanDeleteDecompressedAsset("/unpacked/reels"));
  EXPECT_TRUE(policy.CanDeleteDecompressedAsset("/unpacked/other"));
}

}  // namespace
}  // namespace qs::script_slots
