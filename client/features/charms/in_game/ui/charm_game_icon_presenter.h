#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/task.h"
#include "client/features/charms/in_game/ui/charm_game_icon_view.h"
#include "client/features/charms/trade/charm_boost_reward.h"
#include "client/features/slots/player/slot_player.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::slots {
class ICurrentGameSession;
class IGameBalanceProvider;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::charms {

class CharmBoostRewardsService;
class CharmChargingCompleteViewModel;
class CharmSocketModel;
class CharmsBoostModel;
class CharmsCharactersDownloadManager;
class CharmsModel;
class ICharmsJourneysTutorialManager;

// Follows the charm in the socket through a game: its charge, its boost and its cooldown.
class CharmGameIconPresenter final : public views::BasePresenter<CharmGameIconView> {
 public:
  void Initialize() override;

 private:
  void Subscribe();
  std::shared_ptr<CharmData> GetCharm() const;  // null if no charm in the socket charges in this game
  bool IsTutorialActive() const;
  bool IsPlaying() const;

  void SetMinimumBetForActiveCharm();
  void OnActiveCharmUpdated();
  void UpdateButtons();
  void OnPlayStarted();
  void OnPlayEnded();

  void LoadCharmCharacter();
  Task<> LoadCharmCharacter(std::string assetId);
  void DeleteLoadedCharmCharacter();

  void OnChargeProgressChanged(float progress);
  void OnTotalBetChanged();
  void Show(CharmInGameCharacterState state);

  // While the popup about the full charge is open, the status that it announces waits.
  void OnCharmStatusChanged(CharmStatusType status);
  void OnChargingCompleteViewClosed();
  void UpdateCharmStatus(CharmStatusType status);
  void OnBoostExpired();

  void OnBoostRewardsReceived(const CharmBoostRewardList&);
  void OnSpinEnded(slots::SpinEndedPayload) { CelebrateBoostReward(); }
  void CelebrateBoostReward();
  void StartTutorial();
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties>);

  CharmsModel& _charms = Inject<CharmsModel>();
  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  CharmsBoostModel& _boosts = Inject<CharmsBoostModel>();
  CharmBoostRewardsService& _rewards = Inject<CharmBoostRewardsService>();
  CharmChargingCompleteViewModel& _popup = Inject<CharmChargingCompleteViewModel>();
  CharmsCharactersDownloadManager& _characters = Inject<CharmsCharactersDownloadManager>();
  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::IGameBalanceProvider& _balance = Inject<slots::IGameBalanceProvider>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  std::shared_ptr<CharmInGameCharacterData> _data;  // null if no charm charges here
  std::string _loadedCharmId;                       // the asset id of the figure, also while it loads
  std::optional<CharmStatusType> _delayedCharmStatus;
  bool _boostRewardWon = false;
  bool _isTutorialDue = false;  // as soon as the player no longer spins
};

}  // namespace qs::charms
