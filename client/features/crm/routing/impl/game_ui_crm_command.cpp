/*
 * Takes the player to the place that a CRM target points to: a screen, a game, a web page or the
 * shop. Execute chooses by the kind of target, and for a screen OpenScreen chooses by its
 * UiElement; the season tabs share OpenSeasons. Commands and models are fetched from the factory
 * only when their case is reached. Kinds and screens without a case are ignored without an error.
 */
#include "client/features/crm/routing/impl/game_ui_crm_command.h"

#include <utility>

#include "api/crm/records.h"
#include "client/features/account/profile_view_tab_type.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

// An empty location becomes "Crm", while the "crm_tile" of a tile click stays as it is.
std::string SourceOf(const std::string& overrideLocation) {
  return overrideLocation.empty() ? "Crm" : overrideLocation;
}

}  // namespace

// The offer id and the location matter only for a screen; the other kinds don't use them.
void GameUiCrmCommand::Execute(std::shared_ptr<api::crm::ICrmTarget> target, std::string offerId,
                               std::string overrideLocation) {
  switch (KindOf(target)) {
    case CrmTargetKind::GameUi:
      return OpenScreen(static_cast<const api::crm::ICrmGameUiTarget&>(*target), offerId, overrideLocation);
    case CrmTargetKind::Game: {
      const int gameId = static_cast<const api::crm::ICrmGameTarget&>(*target).GameId;
      const auto session = _commands.Get<slots::ICurrentGameSession>();
      // A game that is being played isn't requested again. The id of an inactive session doesn't
      // count, so that game can be requested.
      if (session->IsActive() && session->GameId() == gameId) return;
      // Only records the request in the lobby model; nothing here starts the game.
      return _commands.Get<lobby::ILobbyModel>()->RequestedGameId().Set(gameId);
    }
    case CrmTargetKind::Url: {
      const auto& url = static_cast<const api::crm::ICrmUrlTarget&>(*target).TargetUrl;
      if (!url.empty()) _commands.Get<utils::IUrlNavigationService>()->OpenURL(url);
      return;
    }
    case CrmTargetKind::Shop:
      return _commands.Get<shop::IOpenShopCommands>()->OpenDefault();
    default:
      return;
  }
}

// The origin is passed on in two forms: source is never empty, while overrideLocation goes on as
// it came and can be empty. A new case has to choose the form that its command expects.
void GameUiCrmCommand::OpenScreen(const api::crm::ICrmGameUiTarget& target, const std::string& offerId,
                                  const std::string& overrideLocation) {
  using enum api::crm::CrmUiElementType;
  using account::ProfileViewTabType;
  using charms::CharmsDestinationView;
  using views::ViewDefinitions;
  const std::string source = SourceOf(overrideLocation);
  // Captures by reference, so it must not outlive this call. The cases below run it at once.
  const auto openCharms = [&](CharmsDestinationView destination) {
    _commands.Get<charms::ILoadAndOpenCharmsCommand>()->Execute(source, destination);
  };
  switch (target.UiElement) {
    // The profile and the settings are tabs of one view, and the payload selects the tab.
    case PlayerProfile:
      return _viewManager.OpenView(ViewDefinitions::ProfileView,
                                   {.Payload = views::Payload(ProfileViewTabType::Profile)});
    case Settings:
      return _viewManager.OpenView(ViewDefinitions::ProfileView,
                                   {.Payload = views::Payload(ProfileViewTabType::Settings)});
    // This case and the four after it open the same seasons view and differ only in the tab.
    case Missions:
      return OpenSeasons(app::UIState::Missions, offerId, overrideLocation);
    case ZarnelRewards:
      return OpenSeasons(app::UIState::Rewards, offerId, overrideLocation);
    case SeasonalChallenges:
      return OpenSeasons(app::UIState::SeasonalChallenges, offerId, overrideLocation);
    case MissionsSpecial:
      return OpenSeasons(app::UIState::SpecialMissions, offerId, overrideLocation);
    case MissionsBolton:
      return OpenSeasons(app::UIState::BoltOnMissions, offerId, overrideLocation);
    case LiveOps:
      // ElementId names the event here, the same value that CrmTargetValidityCheckerProvider
      // validates for this screen.
      return _commands.Get<liveops::IOpenLiveOpsCommand>()->Execute(target.ElementId, nullptr);
    case CollectablesAlbum:
      return _commands.Get<collectables::IOpenCollectablesCommand>()->Execute(true, overrideLocation);
    case StarscapesAlbum:
      return _commands.Get<starscapes::IOpenStarscapesHomeCommand>()->Execute(source);
    case StarscapesMinigame:
      return _viewManager.OpenView(ViewDefinitions::HoldAndSpinBonusView);
    case PiggyBank:
      return _commands.Get<piggybank::IOpenPiggyBankCommand>()->Execute(overrideLocation);
    case SpecialWheel:
      // ElementId is the bonus subtype of the wheel. An offer with the id "abc" gives
      // "crm_event::abc" as the second argument.
      return _commands.Get<zarnel::IOpenZarnelWheelCommand>()->Execute(target.ElementId, "crm_event::" + offerId,
                                                                       false);
    case CharmsHome:
      return openCharms(CharmsDestinationView::HUB);
    case CharmsSummon:
      return openCharms(CharmsDestinationView::SHARDS);
    case CharmsSummary:
      return openCharms(CharmsDestinationView::FRAGMENT_REVEAL);
    case RollingOffer:
      return _commands.Get<offers::IOpenRollingOfferCommand>()->Execute(source);
    case MissionPack:
      return _commands.Get<missions::IOpenMissionProgressPackMainViewCommand>()->Execute(overrideLocation);
    case NonIncrementalDialADeal:
      // What Execute returns is handed to Spawn, here and for RewardChase; the other commands are
      // simply called.
      return Spawn(_commands.Get<offers::IOpenDialADealCommand>()->Execute(source));
    case RewardChase:
      return Spawn(_commands.Get<golden_cases::IOpenGoldenCasesCommand>()->Execute(source));
    case JackpotTower:
      return _commands.Get<jackpot_tower::IOpenJackpotTowerCommand>()->Execute(overrideLocation);
    case ZarnelStrike:
      return _commands.Get<zarnel::IOpenZarnelStrikesCommand>()->Execute(overrideLocation);
    case Urv:
      return _viewManager.OpenView(ViewDefinitions::UncollectedOrbsView);
    case Moonrusk:
      return _commands.Get<crash::IOpenCrashGameCommand>()->Execute();
    default:
      return;
  }
}

// With an empty location, the view command receives the empty string while the analytics log
// "Crm". The click is logged after the call that opens the view, and for each of the season tabs
// alike.
void GameUiCrmCommand::OpenSeasons(app::UIState tab, const std::string& offerId, const std::string& overrideLocation) {
  _commands.Get<seasons::IOpenSeasonsViewCommand>()->Execute(tab, false, app::UIState::None, overrideLocation);
  _commands.Get<missions::IMissionsHubAnalyticsModel>()->LogMissionsHubFeatureViewClicked(offerId,
                                                                                          SourceOf(overrideLocation));
}

}  // namespace qs::crm
