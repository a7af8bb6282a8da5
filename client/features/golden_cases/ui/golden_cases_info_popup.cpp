/*
 * Fills the info popup with a table of odds and logs which pages the player sees. SetPayload has
 * to come before Initialize, which reads the tutorial flag and the location to choose the odds and
 * to log the opening. An empty list of odds is the signal that switches the view to its short
 * form.
 */
#include "client/features/golden_cases/ui/golden_cases_info_popup.h"

#include <algorithm>

#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/golden_cases/impl/golden_cases_analytics_model.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "engine/scene/game_object.h"

namespace qs::golden_cases {

void OddsInfoContainer::ConfigureTable(const PrizeOdds& odds) {
  for (const auto& [amount, chance] : odds) {
    Cell.Create(&*Amounts).Label->SetText(utils::CurrencyFormatUtil::FormatWithShrunkValues(amount, 1000));
    Cell.Create(&*Chances).Label->SetText(Format("{0}%", chance));
  }
}

void GoldenCasesInfoView::Configure(const PrizeOdds& odds) {
  // Empty odds hide these objects, lock the pages and skip the table and the page event, so no
  // page changes are reported then.
  for (const auto& each : HiddenInTutorial) each->SetActive(!odds.empty());
  Pages->SetEnabled(!odds.empty());
  if (odds.empty()) return;
  Odds->ConfigureTable(odds);
  Pages->CurrentPageChanged += {this, [this](int index) { InfoPageChanged(index); }};
}

void GoldenCasesInfoPresenter::SetPayload(tutorials::JourneysTutorialViewModel payload) {
  _isTutorialTriggered = payload.IsTutorialTriggered;
  if (_isTutorialTriggered) _location = "reward_chase_view_intro";
}

void GoldenCasesInfoPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &GoldenCasesInfoPresenter::OnCloseButtonClicked};
  View().InfoPageChanged += {this, &GoldenCasesInfoPresenter::OnPageToggle};
  View().Configure(CreateOddsList());
  _analytics.LogTutorialOpen(_location, _page);
}

// The regular prizes, then the jackpot once.
PrizeOdds GoldenCasesInfoPresenter::CreateOddsList() const {
  // Stays empty in the tutorial and also when the model has no board.
  PrizeOdds odds;
  const auto& board = _model.GoldenCasesData();
  if (_isTutorialTriggered || !board) return odds;
  for (const auto& each : board->Cases) {
    if (!each.IsPremium) odds.emplace_back(each.RewardAmount, each.Chance);
  }
  const auto jackpot = std::ranges::find(board->Cases, true, &GoldenCaseItemDto::IsPremium);
  odds.emplace_back(jackpot->RewardAmount, jackpot->Chance);
  return odds;
}

void GoldenCasesInfoPresenter::OnPageToggle(int index) {
  // The index starts at 0 and the logged page at 1, so index 1 is logged as page 2. Turning back
  // to the first page logs nothing, but _page still changes, because the closing event reports the
  // page the player was on last.
  _page = std::to_string(index + 1);
  if (index == 1) _analytics.LogTutorialOpen(_location, _page);
}

void GoldenCasesInfoPresenter::OnCloseButtonClicked() {
  _analytics.LogTutorialClosed(_location, _page);
  CloseView();
}

}  // namespace qs::golden_cases
