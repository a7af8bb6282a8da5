/*
 * Swaps the orb shown for a pack, together with the background effects that go with it. Configure
 * on the orb view rebuilds the orb only when the asset id changes, then hands the rewards to
 * whichever orb exists. A rebuild also drives the background view, which turns one list of effects
 * on and the previous one off.
 */
#include "client/features/rewards/reveal/ui/orb_view.h"

#include "base/log/log.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPackRevealBackgroundView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbView>;
template class qs::KnownData<qs::rewards::RewardPackRevealOrbSource>;

namespace qs::rewards {
namespace {

// The list is sized from RewardPackId::All first, so that entry i can take the id at the same
// index. Both calls run as a side effect of initialising this constant.
[[maybe_unused]] const bool kHasEveryOrb =
    AmendSkeleton<RewardPackRevealOrbSource>("_assetConfigs", {.Count = std::size(RewardPackId::All)}) &&
    FinishSkeleton<RewardPackRevealOrbSource>([](RewardPackRevealOrbSource& source) {
      for (std::size_t i = 0; i < source.AssetConfigs.size(); ++i) {
        source.AssetConfigs[i].AssetId = std::string(RewardPackId::All[i]);
      }
    });

}  // namespace

void RewardPackRevealBackgroundView::Configure(const std::string& assetId,
                                               const RewardPackRevealBackgroundConfig& colors) {
  for (const auto& each : SideEffects) {
    // The first entry with this id wins; the default effects are then left out.
    if (*each->AssetId == assetId) return Show(each->SideEffects);
  }
  Show(DefaultSideEffects);
  for (const auto& each : ZarnelGraphics) each->SetColor(colors.ZarnelColor);
  for (const auto& each : ZarnelGlows) each->SetColor(colors.ZarnelGlowColor);
}

void RewardPackRevealBackgroundView::Show(const RefList<GameObject>& sideEffects) {
  // The old list goes off before the new one comes on, so an object that is in both ends up
  // active. Showing the same list again skips the switching off.
  if (_shown && _shown != &sideEffects) {
    for (const auto& each : *_shown) each->SetActive(false);
  }
  _shown = &sideEffects;
  for (const auto& each : sideEffects) each->SetActive(true);
}

void RewardPackRevealOrbView::Configure(const std::string& assetId, const RewardSeq& rewards, bool isSuper) {
  // The same id keeps the orb and only refreshes its rewards.
  if (assetId != _assetId) CreateOrb(assetId);
  if (_orb) _orb->Configure(rewards, isSuper);
  for (const auto& each : RegularObjects) each->SetActive(!isSuper);
  for (const auto& each : SuperObjects) each->SetActive(isSuper);
}

void RewardPackRevealOrbView::CreateOrb(const std::string& assetId) {
  // The old orb goes before the lookup, so an id without a template leaves no orb instead of the
  // wrong one.
  if (_orb) Destroy(_orb->Owner());
  _orb = nullptr;
  _assetId.clear();
  const RewardPackRevealOrbConfig* config = OrbSource->GetAssetConfig(assetId);
  if (!config || !config->Asset) {
    Log::Warn(this, "Unable to find reward pack with asset id of {0}", assetId);
    return;
  }
  _orb = &config->Asset.Create(&Owner());
  _orb->Owner().SetName("RewardPackView_BigOrb");  // by this name the template's clips find the orb
  // Stored only once the orb exists. After a failure it stays empty, so the next Configure with
  // that id tries again.
  _assetId = assetId;
  Background->Configure(assetId, *config->Background);
}

GameObject* RewardPackRevealOrbView::GetRewardItemFromInstantiatedOrbView(
    const std::shared_ptr<IReward>& reward) const {
  const auto* view = _orb ? _orb->TryGetRewardItemView(reward, true) : nullptr;
  return view ? &view->Owner() : nullptr;
}

}  // namespace qs::rewards
