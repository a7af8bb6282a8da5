/*
 * Builds the table of what an offer can bring, with a column for each award that OnReels returns.
 * Populate drops the null awards, sets the headers, and turns each award into rows through OrbsOf
 * for orbs or ValuesOf for everything else. Each row becomes one text in the value container and
 * one in the chance container of the same index, so the two lists stay level. The longest column
 * then sets the height of the scrolled content and the backgrounds.
 */
#include "client/features/store/upsale/ui/upsale_info_popup_view.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "client/features/store/upsale/impl/upsale_awards.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::store {
namespace {

using api::payments::EnhancementType;
using api::shared::AwardType;

// Evaluated for the calls alone. They give the three lists equal lengths, since one column index
// is used for all of them.
[[maybe_unused]] const bool kThereAreThreeColumns =
    AmendSkeleton<UpsaleInfoPopupView>("_multiplierContainers", {.Count = 3}) &&
    AmendSkeleton<UpsaleInfoPopupView>("_percentageContainers", {.Count = 3}) &&
    AmendSkeleton<UpsaleInfoPopupView>("_headers", {.Count = 3});

std::string HeaderOf(AwardType type) {
  switch (type) {
    case AwardType::Coins:
      return UpsaleInfoPopupView::CoinsKey;
    case AwardType::Gems:
      return UpsaleInfoPopupView::GemsKey;
    case AwardType::Zarnel:
      return UpsaleInfoPopupView::ZarnelKey;
    case AwardType::RewardPack:
      return UpsaleInfoPopupView::RewardPackKey;
    default:
      return "";
  }
}

}  // namespace

void UpsaleInfoPopupView::OnCreated() {
  CloseButton->Clicked += {this, &UpsaleInfoPopupView::Hide};
  OrbInfoButton->Clicked += {this, &UpsaleInfoPopupView::OnOrbInfoClicked};
}

void UpsaleInfoPopupView::Populate(const UpsaleSlotViewConfig& config) {
  std::vector<UpsaleAwards::Award> columns;
  for (auto& each : UpsaleAwards::OnReels(config.UpsaleOffer.get(), config.UpsaleType)) {
    if (each) columns.push_back(std::move(each));
  }
  // Without awards the popup keeps the look it had, as nothing has been changed yet.
  if (columns.empty()) return;

  const auto isOrb = [](const UpsaleAwards::Award& each) { return each->Award->Type == AwardType::RewardPack; };
  const bool hasOrbs = std::ranges::any_of(columns, isOrb);
  OrbInfoButton->Owner().SetActive(hasOrbs);
  OrbHeader->Owner().SetActive(hasOrbs);
  // The orb header takes over the place of the last ordinary header, so just one of the two is
  // active.
  if (!Headers.empty()) Headers[Headers.size() - 1]->Owner().SetActive(!hasOrbs);
  for (std::size_t i = 0; i < std::min(columns.size(), Headers.size()); ++i) {
    Headers[i]->Translate(HeaderOf(columns[i]->Award->Type));
  }
  OrbHeader->Translate(HeaderOf(columns.back()->Award->Type));

  std::size_t rowCount = 0;
  for (std::size_t i = 0; i < columns.size(); ++i) {
    // Orb names come from RewardDropRates, so the config must already hold them when an orb is
    // offered.
    const auto rows =
        isOrb(columns[i]) ? OrbsOf(*columns[i], config.RewardDropRates) : ValuesOf(*columns[i], *config.UpsaleOffer);
    rowCount = std::max(rowCount, rows.size());
    for (const Row& each : rows) {
      MultiplierTextTemplate.Create(MultiplierContainers[i].Get()).Text->SetText(each.Value);
      PercentageTextTemplate.Create(PercentageContainers[i].Get())
          .Text->SetText(utils::FloatExtensions::AsPercentageWithDecimals(each.Chance));
    }
  }
  // The longest column counts: with 3, 5 and 2 rows and a RowHeight of 60, the height is 300.
  const float height = RowHeight * static_cast<float>(rowCount);
  ScrollableContent->MinHeight = height;
  for (const auto& each : Backgrounds) {
    // A short table does not shrink a background below the height of BackgroundContent.
    each->Rect().SetSize(Axis::Vertical, std::max(BackgroundContent->Rect().Size().Y, height));
  }
}

// Outcomes with the same value share a row.
std::vector<UpsaleInfoPopupView::Row> UpsaleInfoPopupView::ValuesOf(api::payments::IUpsaleAward& award,
                                                                    const payments::UpsaleOffer& offer) {
  // The map adds up the chances of equal totals and sorts the rows from the smallest total up.
  // Totals of 100 at 0.1, 500 at 0.3 and 100 at 0.2 give two rows: 100 at 0.3, then 500 at 0.3.
  std::map<std::int64_t, float> chances;
  for (const auto& each : UpsaleAwards::OutcomesOf(award)) {
    chances[EnhancedAwardExtension::GetTotalAward(award.Award, *each)] += each->Probability;
  }
  const Decimal multiplier = UpsaleOfferExtension::GetMultiplier(&offer, award.Award->Type);
  std::vector<Row> rows;
  for (const auto& [total, chance] : chances) {
    rows.push_back(
        {utils::CurrencyFormatUtil::Format(UpsaleOfferExtension::Multiply(total, multiplier), true), chance});
  }
  return rows;
}

// One row for each number of orbs of a kind; no orb comes first.
std::vector<UpsaleInfoPopupView::Row> UpsaleInfoPopupView::OrbsOf(api::payments::IUpsaleAward& award,
                                                                  const rewards::RewardPackDropRatesList& orbs) {
  constexpr int kNoOrb = -1;
  std::map<std::pair<int, std::int64_t>, float> chances;
  for (const auto& each : UpsaleAwards::OutcomesOf(award)) {
    const bool isOrb = each->Type != EnhancementType::Nothing;
    const int id = isOrb ? EnhancedAwardExtension::GetRewardPackId(each->Award) : kNoOrb;
    // The amount is part of the key, so one and two orbs of a kind get separate rows. Outcomes
    // without an orb use 0 whatever their Amount, which gathers them in a single row.
    chances[{id, isOrb ? each->Amount : 0}] += each->Probability;
  }
  std::vector<Row> rows;
  for (const auto& [orb, chance] : chances) {
    const auto& [id, amount] = orb;
    std::string name = id == kNoOrb ? NoOrbText : "";
    for (const auto& each : orbs) {
      if (each && each->Id == id) name = each->Name;
    }
    rows.push_back({amount > 1 ? Format(OrbNameFormat, name, amount) : name, chance});
  }
  return rows;
}

}  // namespace qs::store
