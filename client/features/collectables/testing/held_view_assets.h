/*
 * A view assets manager whose two bundle loads stay pending until the test completes them. Each
 * load request appends its own completion source to General or Trophies, so the test can finish
 * requests one by one and can count them.
 */
#pragma once

#include <deque>
#include <string>

#include "base/completion_source.h"
#include "client/features/collectables/collectables_view_assets_manager.h"

namespace qs::collectables {

// The bundles load when the test says so.
struct HeldViewAssets final : Object, ICollectablesViewAssetsManager {
  // The token is ignored, so cancelling does not end the task by itself. A deque keeps earlier
  // sources in place when another one is appended.
  Task<> LoadCollectablesGeneralBundle(CancellationToken) override { return General.emplace_back().GetTask(); }
  Task<> LoadCollectablesTrophiesBundle(CancellationToken) override { return Trophies.emplace_back().GetTask(); }
  void UnloadCollectablesTrophiesSeasonBundles() override {}
  // The templates are null even after the bundles have loaded.
  Template GetNewSeasonTrophiesPanelAsset() override { return nullptr; }
  Template GetLoadingSeasonTrophiesPanel() override { return nullptr; }
  Template GetSeasonTrophiesPanelAsset(const std::string&) override { return nullptr; }
  Template GetTrophyAsset(const std::string&, const std::string&, PrestigeTrophyVariant) override { return nullptr; }
  Template GetSeasonLogoAsset(const std::string&) override { return nullptr; }

  std::deque<CompletionSource<>> General;
  std::deque<CompletionSource<>> Trophies;
};

}  // namespace qs::collectables
