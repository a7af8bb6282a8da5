/*
 * Drives the reveal from the payload to the buttons that lead away. Initialize connects the view
 * and spawns Reveal, which gets the result, loads the art, hands both to the view and starts the
 * opening animation. After that the view runs by itself and reports back through the click
 * handlers and NewCharmShown. Each way out to the shards screen, the hub or another summon first
 * has the charms model update its fragment amounts.
 */
#include "client/features/charms/reveal/ui/fragment_reveal_presenter.h"

#include <utility>
#include <vector>

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/charms/assets/charms_characters_download_manager.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/trade/charms_upgrade_flow_controller.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

namespace qs::charms {
namespace {

constexpr const char* kViewName = CharmsCharactersDownloadManager::FragmentReveal;

// The popup shows the id under which the failure can be found.
void ReportFailure(errors::IErrorReporter& errors, std::exception_ptr failure, errors::ErrorSeverity severity) {
  // This is a reference to the shared configuration, so the id written here is in the popup that
  // ShowFailure opens afterwards.
  auto& popup = popups::GenericReloadPopupConfigurations::CharmsErrorConfiguration;
  const errors::Error error(popup.Description, "ERROR_GENERIC_TITLE");
  popup.Uid = errors.ReportNewRelicHandledException(error.CloneWithException(std::move(failure)), severity);
}

}  // namespace

void FragmentRevealPresenter::Initialize() {
  View().ContinueButton->Clicked += {this, &FragmentRevealPresenter::OnContinueClicked};
  View().BackButton->Clicked += {this, &FragmentRevealPresenter::OnBackClicked};
  View().CharmsHubButton->Clicked += {this, &FragmentRevealPresenter::OnHubClicked};
  View().TradeButton->ButtonClicked += {this, &FragmentRevealPresenter::OnTradeClicked};
  View().TradeButtonTooltip->BuyButton->Clicked += {this, &FragmentRevealPresenter::OnGetMoreShardsClicked};
  View().Summon->NewCharmShown += {this, &FragmentRevealPresenter::OnNewCharmShown};
  // The flag lies behind a pointer and is set on first use. If the same payload opens the view
  // again, the old value is true and the payload turns into waiting fragments, so a summon is not
  // performed a second time.
  if (std::exchange(*_payload.IsUsed, true)) _payload.ToReveal = WaitingFragmentsToReveal();
  Spawn(Reveal());
}

Task<> FragmentRevealPresenter::Reveal() {
  // Taken before the first wait, because the presenter may be gone when the coroutine resumes.
  // Hence the token is checked after each wait before members are used.
  const CancellationToken token = Token();
  CharmsUpgradeResult result;
  try {
    result = co_await GetResult();
  } catch (...) {
    if (!token.IsCancelled()) ShowFailure(std::current_exception());
    co_return;
  }
  token.ThrowIfCancelled();
  // A result that came with the payload was not fetched here and leaves the tutorial where it is.
  if (!std::holds_alternative<CharmsUpgradeResult>(_payload.ToReveal)) AdvanceTutorial();
  // Nothing was summoned and no fragments waited, so there is nothing to show and the hub opens at
  // once.
  if (!result.TradeActionId && result.SummaryFragmentsData.empty()) co_return OnHubClicked();
  // The art is awaited before SetResult, so the player can't skip until it is there or has failed.
  const RevealArt art = co_await LoadArt(result.SummaryFragmentsData);
  token.ThrowIfCancelled();

  View().SetResult(result, art);
  if (result.TradeActionId) {
    const auto offer = _shards.GetDisplayTradeAction(*result.TradeActionId);
    // The lookup may come back with a different offer. Then the button is not set up, as it would
    // summon something else.
    const bool isStillOffered = offer.TradeActionData.Id == result.TradeActionId;
    if (isStillOffered) View().SetupTradeButton(offer);
  } else {
    // Skips the summon before the opening animation is triggered. The summon then counts as
    // started, and the event that would start it has no effect.
    View().ShowSummaryFinal();
  }
  View().ShowStartViewAnimation();
}

Task<CharmsUpgradeResult> FragmentRevealPresenter::GetResult() {
  if (const auto* summon = std::get_if<SummonToReveal>(&_payload.ToReveal)) {
    return _upgrades.Trade(summon->TradeActionId);
  }
  if (const auto* result = std::get_if<CharmsUpgradeResult>(&_payload.ToReveal)) {
    return Task<CharmsUpgradeResult>::FromResult(*result);
  }
  return _upgrades.Upgrade();
}

// If one character can't be loaded, the reveal goes on without any.
Task<RevealArt> FragmentRevealPresenter::LoadArt(SummaryFragmentList fragments) {
  std::vector<std::pair<int, Task<std::shared_ptr<CharmCharacterAsset>>>> loading;
  // All loads are started before the first is awaited, so they can overlap instead of adding up.
  for (const auto& each : fragments) {
    if (!each->IsNewCharm()) continue;
    const CharmData& charm = *each->CharmData;
    loading.emplace_back(charm.Id(), _characters.LoadCharacter(charm.AssetId(), kViewName));
    // The loop below stops at the first failure and may leave later tasks without anyone awaiting
    // them, so Ignore is called on each one up front.
    loading.back().second.Ignore();
  }

  RevealArt art{.Icons = _icons, .Fragments = _fragmentArt.GetCharmFragmentBuilder(), .Characters = {}};
  try {
    for (const auto& [charmId, task] : loading) {
      // A load that ends with null is no failure: that charm merely has no entry in the map.
      if (const auto character = co_await task) art.Characters.emplace(charmId, character);
    }
  } catch (...) {
    art.Characters.clear();
    const auto failure = std::current_exception();
    // The player sees no popup for this, which is why it ranks below the Major failure of the
    // summon itself.
    if (!IsCancellation(failure)) ReportFailure(_errors, failure, errors::ErrorSeverity::Minor);
  }
  co_return art;
}

void FragmentRevealPresenter::ShowFailure(std::exception_ptr failure) {
  if (IsCancellation(failure)) return;
  // Reporting comes first, since it fills in the id that the popup shows.
  ReportFailure(_errors, std::move(failure), errors::ErrorSeverity::Major);
  views::QuellstarViewManagerExtensions::OpenCharmsErrorPopup(
      _viewManager, popups::GenericReloadPopupConfigurations::CharmsErrorConfiguration, _restarts.RestartAction());
}

void FragmentRevealPresenter::AdvanceTutorial() {
  if (_tutorial.IsTutorialStepActive(tutorials::TutorialEvent::CharmsSummonUnlock)) _tutorial.AdvanceNextJourneyStep();
}

void FragmentRevealPresenter::OnContinueClicked() {
  View().ShowSummary();
  _wallets.SynchroniseDisplayBalance({wallet::CurrencyType::NormalShards, wallet::CurrencyType::SpecialShards}, true);
}

// The catalogue may have been fetched again since the summon.
void FragmentRevealPresenter::OnNewCharmShown(const std::shared_ptr<CharmData>& charm) {
  // If the charm is no longer in the catalogue, the earlier selection stays.
  if (auto current = _charms.GetCharm(charm->Id())) _selected.SetCharmSelected(std::move(current));
}

void FragmentRevealPresenter::OnBackClicked() {
  _charms.UpdateCharmsFragmentsAmount();
  _showShards.Execute(kViewName);
}

void FragmentRevealPresenter::OnHubClicked() {
  _charms.UpdateCharmsFragmentsAmount();
  _showHub.OpenHub(_payload.SourceLocation);
}

void FragmentRevealPresenter::OnTradeClicked(int tradeActionId) {
  _charms.UpdateCharmsFragmentsAmount();
  const auto offer = _shards.GetDisplayTradeAction(tradeActionId);
  // Checked before the flag is set, so a player who lacks shards can get more and tap the same
  // button again.
  if (!offer.CanBePerformed) return View().ShowGetMoreShardsTooltip();
  // A second tap while the next reveal is opening would otherwise spend shards twice.
  if (std::exchange(_hasSummonedAgain, true)) return;
  _showReveal.ShowTrade(tradeActionId, offer.TradeActionData.ShardType, _payload.SourceLocation);
}

void FragmentRevealPresenter::OnGetMoreShardsClicked() { _shop.OpenFromCharmsSummary(); }

}  // namespace qs::charms
