/*
 * Explains rewards in the odds popups, through a tooltip that hangs on a reward and a panel that
 * either of its buttons closes. The tooltip turns the drop rate into a kind, the kind into a
 * translation key and the key into text. It then attaches itself to the anchor and plays its
 * animation.
 */
#include "client/features/rewards/odds/drop_rates_item_info_panels.h"

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/odds/drop_rate_kind.h"

namespace qs::rewards {
namespace {

// Returns null for a reward without a hint.
const char* HintKeyOf(const RewardDropRate& dropRate) {
  // With no default here, a compiler that warns about unhandled enumerators can point out a newly
  // added kind.
  switch (KindOf(dropRate)) {
    case DropRateKind::Coins:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_COINS_HINT";
    case DropRateKind::Gems:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_STELLAR_POINTS_HINT";
    case DropRateKind::Zarnel:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_ZARNEL_HINT";
    case DropRateKind::BonusPlay:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_BONUS_READY_HINT";
    case DropRateKind::ZarnelBoost:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_ZARNEL_BOOST_HINT";
    case DropRateKind::Zappy:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_ZAPPY_HINT";
    case DropRateKind::PrestigeCard:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_ASSET_CARD_HINT";
    case DropRateKind::JackpotCard:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_JACKPOT_CARD_HINT";
    case DropRateKind::WildcardCard:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_WILDCARD";
    case DropRateKind::LiveOpsItem:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_EVENT_ITEM_HINT";
    case DropRateKind::NormalShard:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_NORMAL_SHARDS_HINT";
    case DropRateKind::SpecialShard:
      return "POPUP:SHOP_BUNDLE_ODDS_INFO_SPECIAL_SHARDS_HINT";
    case DropRateKind::ShardFragment:
    case DropRateKind::Unknown:
      return nullptr;
  }
  return nullptr;
}

std::string HintOf(const RewardDropRate& dropRate) {
  const char* key = HintKeyOf(dropRate);
  return key ? utils::ApplicationFacade::Instance().LocalizationManager->Translate(key) : "";
}

}  // namespace

void RewardPackDropRatesItemInfoTooltipView::SetActive(const RewardDropRate& dropRate, GameObject& anchor) {
  Container->SetActive(true);
  // A kind without a key, such as ShardFragment, gives an empty text, yet the container still
  // opens.
  Hint->SetText(HintOf(dropRate));
  Rect().SetPosition(anchor.Rect().Position());
  // The tooltip stays a child of this anchor until the next call gives it another; SetDisabled
  // does not detach it.
  Owner().SetParent(&anchor);
  // The layout is rebuilt only once the text and the parent are in place, as an earlier pass would
  // work from the old ones.
  RebuildLayout(Owner());
  TooltipAnimation->Play();
}

void RewardPackDropRatesItemInfoTooltipView::SetDisabled() {
  TooltipAnimation->Stop();
  // IsActive reads the container, so this is what makes the tooltip count as closed.
  Container->SetActive(false);
}

void RewardPackDropRatesItemInfoPanelView::OnCreated() {
  OkButton->Clicked += {this, &RewardPackDropRatesItemInfoPanelView::Hide};
  CloseButton->Clicked += {this, &RewardPackDropRatesItemInfoPanelView::Hide};
}

}  // namespace qs::rewards
