#pragma once

#include <string>

#include "client/features/rewards/reveal/ui/orb_rewards_view.h"
#include "client/gui/widgets/asset_source.h"
#include "engine/graphics/graphic.h"

namespace qs::rewards {

struct RewardPackRevealBackgroundConfig {
  Setting<Color> ZarnelColor{"ZarnelColor"};
  Setting<Color> ZarnelGlowColor{"ZarnelGlowColor"};
};

struct RewardPackRevealOrbConfig {
  Setting<std::string> AssetId{"_assetId"};
  TemplateRef<RewardPackRevealOrbRewardsView> Asset{"_asset"};
  Record<RewardPackRevealBackgroundConfig> Background{"_backgroundConfig"};
};

// The open orbs, by the asset id of the pack.
class RewardPackRevealOrbSource final
    : public widgets::AssetSource<RewardPackRevealOrbRewardsView, RewardPackRevealOrbConfig> {};

struct RewardPackRevealBackgroundSideEffectsConfig {
  Setting<std::string> AssetId{"AssetId"};
  RefList<GameObject> SideEffects{"SideEffects"};
};

class RewardPackRevealBackgroundView final : public Component {
 public:
  RecordList<RewardPackRevealBackgroundSideEffectsConfig> SideEffects{"_sideEffectsConfigs"};
  RefList<GameObject> DefaultSideEffects{"_defaultSideEffects"};
  RefList<Graphic> ZarnelGraphics{"_zarnelGraphics"};
  RefList<Graphic> ZarnelGlows{"_zarnelGlows"};

  // An orb with side effects of its own keeps the colours of the one before.
  void Configure(const std::string& assetId, const RewardPackRevealBackgroundConfig& colors);

 private:
  void Show(const RefList<GameObject>& sideEffects);

  const RefList<GameObject>* _shown = nullptr;
};

// Shows the current orb.
class RewardPackRevealOrbView final : public Component {
 public:
  Asset<RewardPackRevealOrbSource> OrbSource{"_orbSource"};
  Ref<RewardPackRevealBackgroundView> Background{"_backgroundView"};
  RefList<GameObject> RegularObjects{"_regularObjects"};
  RefList<GameObject> SuperObjects{"_superObjects"};

  void Configure(const std::string& assetId, const RewardSeq& rewards, bool isSuper);
  GameObject* GetRewardItemFromInstantiatedOrbView(const std::shared_ptr<IReward>& reward) const;

  // Null if there is no template for the current orb.
  RewardPackRevealOrbRewardsView* Orb() const { return _orb.Get(); }

 private:
  void CreateOrb(const std::string& assetId);

  Handle<RewardPackRevealOrbRewardsView> _orb;
  std::string _assetId;
};

}  // namespace qs::rewards
