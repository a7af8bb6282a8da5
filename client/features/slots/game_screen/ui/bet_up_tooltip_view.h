#pragma once

#include <cstdint>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/image.h"

namespace qs::tutorials {
class TutorialSubject;
}

namespace qs::slots {

enum class BetUpOrbState { Active, Locked, MaxActive };

// A row of orbs, one for each bet tier of spin-to-win, and a caption that says where the bet stands.
class BetUpTooltipView final : public views::SubView {
 public:
  Event<int> DefineTierAmount;  // the number of orbs
  Event<> Configure;

  RefList<Image> OrbImages{"_orbImages"};
  RefList<ClipPlayer> OrbAnims{"_orbAnims"};
  Ref<Animator> Tooltip{"_animator"};
  Ref<GameObject> TextMinBet{"_textMinBet"};
  Ref<GameObject> TextMaxBet{"_textMaxBet"};
  Ref<GameObject> TextNormal{"_textNormal"};
  Ref<widgets::Localizable> MinBet{"_minBet"};

  void ActivateObject(bool activate);
  // Raises both events.
  void InitializeBeetUpTooltip();
  void DisplayBeetUpTooltip();
  void HideBeetUpTooltip();
  void InitializeTutorialSubject();
  void ResetTutorialSubject();
  void SetImageEffect(int orbIndex, BetUpOrbState state);
  void AnimateOrb(int orbIndex) { OrbAnims[orbIndex]->Play(); }
  void SetBetTexts(std::int64_t totalBet, std::int64_t maxBet, std::int64_t minBet);

 private:
  Handle<tutorials::TutorialSubject> _spinToWinTutorialSubject;
};

}  // namespace qs::slots
