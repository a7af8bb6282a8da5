#pragma once

#include <string>
#include <type_traits>

#include "client/core/network/push/web_socket_data_listener.h"

namespace qs::network::push {

// The events that the push server sends on the main push channel. A feature declares the payload type of each of its
// events in one of its own .cpp files:
//
//   const network::push::PushEvent<IMissionProgressPush> progress(SupportedWebSocketEvents::MissionsProgress);
//
// Subscribers of IMissionProgressPush on the data router then receive the event. Undeclared events are ignored. If the
// event changes a list that the client also fetches, name its route too.
struct SupportedWebSocketEvents {
  static constexpr const char* ShowCrm = "show_crm";
  static constexpr const char* MissionsProgress = "missions_progress";
  static constexpr const char* TournamentWin = "tournament_win";
  static constexpr const char* PaymentReceived = "payment_received";
  static constexpr const char* RewardsUnlocked = "rewards_unlocked";
  static constexpr const char* PiggyBankUpdate = "piggy_bank_update";
  static constexpr const char* PiggyBankProgress = "piggy_bank_progress";
  static constexpr const char* PiggyBankReset = "piggy_bank_reset";
  static constexpr const char* BattlePassesProgress = "battle_passes_progress";
  static constexpr const char* EventActionTriggered = "event_action_triggered";
  static constexpr const char* EventActionNotification = "event_action_notification";
  static constexpr const char* CharmSocketProgress = "charm_socket_progress";
  static constexpr const char* SpinBoosted = "spin_boosted";
  static constexpr const char* CrashGameProgress = "crash_game_progress";
  static constexpr const char* UnseenPayments = "unseen_payments";
};

class PushEvents {
 public:
  // Maps every declared event.
  static void MapAll(IWebSocketDataListener& listener);

 private:
  template <class, class>
  friend class PushEvent;
  static void Declare(std::string name, const EventData& data);
};

template <class T, class Record = std::remove_const_t<T>>
class PushEvent {
 public:
  explicit PushEvent(std::string name, std::string_view outdates = {}) {
    PushEvents::Declare(std::move(name), EventData::Of<T, Record>(outdates));
  }
};

}  // namespace qs::network::push
