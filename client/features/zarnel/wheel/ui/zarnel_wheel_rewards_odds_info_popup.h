#pragma once

#include "client/features/zarnel/wheel/impl/zarnel_wheel_rings.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_odds_info_item.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// The table of odds. Equal prizes of both rings share an entry, and the most likely ones come first.
class ZarnelWheelRewardsOddsContainer final : public Component {
 public:
  static constexpr std::size_t OddsInfoRowItemCount = 10;  // more if there are more different prizes
  static constexpr const char* DefaultRewardPack = "Unknown RewardPack";

  Ref<Button> CloseButton{"CloseButton"};
  TemplateRef<ZarnelWheelOddsInfoItem> RowTemplate{"_oddsInfoItemTemplate"};
  Ref<GameObject> Rows{"_oddsInfoItemRootTransform"};
  Ref<GameObject> CardsHeading{"_cardsHeading", Presence::Optional};

  void ConfigureRewardsOddsInfo(const ZarnelWheelRings& rings);
};

// What a wheel can win, over the shop.
class ZarnelWheelRewardsOddsInfoPopup final : public Component {
 public:
  Event<> OnCloseButtonClick;

  Ref<ZarnelWheelRewardsOddsContainer> SingleTierContainer{"_singleTierContainer"};
  Ref<ZarnelWheelRewardsOddsContainer> TwoTierContainer{"_twoTierContainer"};

  void ConfigureRewardsOddsInfo(const ZarnelWheelRings& rings);

 private:
  void Close() { OnCloseButtonClick(); }
};

}  // namespace qs::zarnel
