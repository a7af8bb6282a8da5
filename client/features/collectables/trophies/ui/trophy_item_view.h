#pragma once

#include <memory>

#include "client/features/collectables/collectables_view_assets_manager.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::collectables {

class TrophyData;

// The picture of a trophy. A trophy that the player has just won unlocks before his eyes, and then counts as seen.
class TrophyItemView : public Component {
 public:
  static constexpr AnimatorHash Achieved = "Achieved";
  static constexpr AnimatorHash IsSeen = "IsSeen";
  static constexpr AnimatorHash TrophyUnlockedFinished = "TrophyUnlockedFinished";

  // Adds the trophy's picture to the container. Returns null if the picture is missing.
  static TrophyItemView* Create(const std::shared_ptr<TrophyData>& trophy, GameObject& container,
                                ICollectablesViewAssetsManager& pictures, PrestigeTrophyVariant prestigeVariant,
                                bool forceShowAchieved);

  Event<std::shared_ptr<TrophyData>> TrophyButtonClicked;

  Ref<qs::Animator> Animator{"_animator"};
  Ref<Button> TrophyButton{"_trophyButton"};

  // A trophy that is shown as a reward looks achieved in any case.
  virtual void SetupView(std::shared_ptr<TrophyData> trophy, bool isButtonEnabled, bool forceShowAchieved);

  void OnEnabled() override { ShowStatus(); }

 protected:
  // Called when the trophy has unlocked.
  virtual void OnUnlocked();
  const TrophyData& Trophy() const { return *_trophy; }

 private:
  void ShowStatus();

  std::shared_ptr<TrophyData> _trophy;
  bool _forceShowAchieved = false;
};

// A prestige trophy shines once it is won.
class PrestigeTrophyItemView final : public TrophyItemView {
 public:
  Ref<GameObject> EffectsContainer{"_vfxContainer"};

  void SetupView(std::shared_ptr<TrophyData> trophy, bool isButtonEnabled, bool forceShowAchieved) override;

 private:
  void OnUnlocked() override;
};

}  // namespace qs::collectables
