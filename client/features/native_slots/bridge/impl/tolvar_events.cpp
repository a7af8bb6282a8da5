/*
 * Carries events from the slot engine's library to listeners on the main thread.
 * EventCallbackHandler looks up the current receiver and the event's table entry; the receiver
 * cleans and logs the payload on the calling thread, then schedules the delivery. On the main
 * thread, Deliver lets the table entry turn the text into a typed payload and raise the event. The
 * threads share only the receiver, which is found through a weak pointer behind a lock, so
 * disposing the events object ends delivery.
 */
#include "client/features/native_slots/bridge/impl/tolvar_events.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "client/core/network/secret_mask.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/features/native_slots/bridge/impl/clear_json_floats.h"
#include "client/features/native_slots/bridge/impl/tolvar_payloads.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"

namespace qs::native_slots {
namespace {

constexpr const char* kTag = "TolvarEvents";

// Joins the name the library uses to the function that raises the matching event. A plain function
// pointer is enough, since the event is fixed as a template argument.
struct EngineEvent {
  std::string_view Name;
  void (*Raise)(const ITolvarEvents& events, const std::string& payload);
};

// For events without arguments; any payload text is ignored.
template <auto kEvent>
void RaisePlain(const ITolvarEvents& events, const std::string&) {
  (events.*kEvent)();
}

template <auto kEvent>
void Raise(const ITolvarEvents& events, const std::string& text) {
  // The lambda deduces the payload type from the event's own type, so a table row need not name
  // it. Empty text raises the event with null, so listeners must expect that. Otherwise the
  // payload lives on this stack frame, and a listener that needs it later has to copy it.
  const auto raise = [&]<class Payload>(const Event<const Payload*>& event) {
    if (text.empty()) return event(nullptr);
    const auto payload = ReadPayload<Payload>(text);
    event(&payload);
  };
  raise(events.*kEvent);
}

using E = ITolvarEvents;
// Names are matched exactly, including case. The table has static storage, which lets a scheduled
// delivery refer to its entry after the callback has returned.
constexpr EngineEvent kEvents[] = {
    {"autoPlayToggled", Raise<&E::AutoPlayToggled>},
    {"balanceInsufficient", Raise<&E::BalanceInsufficient>},
    {"beginUserInputState", Raise<&E::BeginUserInputState>},
    {"collectJackpotWin", Raise<&E::CollectJackpotWin>},
    {"destroyed", Raise<&E::Destroyed>},
    {"endUserInputState", Raise<&E::EndUserInputState>},
    {"error", Raise<&E::Error>},
    {"featureEnded", RaisePlain<&E::FeatureEnded>},
    {"featureStarted", RaisePlain<&E::FeatureStarted>},
    {"informBigWin", RaisePlain<&E::InformBigWin>},
    {"invokeService", RaisePlain<&E::InvokeService>},
    {"loaded", Raise<&E::Loaded>},
    {"loading", Raise<&E::LoadingProgress>},
    {"notifyGameRulesActive", Raise<&E::NotifyGameRulesActive>},
    {"notifyWinSnapAvailable", RaisePlain<&E::NotifyWinSnapAvailable>},
    {"recoveryStatus", Raise<&E::RecoveryStatusChanged>},
    {"roundEnded", Raise<&E::RoundEnded>},
    {"roundPresented", RaisePlain<&E::RoundPresented>},
    {"roundStarted", Raise<&E::RoundStarted>},
    {"stakeChanged", Raise<&E::StakeChanged>},
    {"triggerJackpotWin", Raise<&E::JackpotTriggered>},
    {"featureTotalWinChanged", Raise<&E::FeatureTotalWinChanged>},
    {"requestExitGame", RaisePlain<&E::RequestExitGame>},
    {"incrementJackpot", Raise<&E::JackpotOnDemandIncremented>},
};

// What the library's threads may use. They never change it, and keep it alive while they do.
struct Receiver {
  std::shared_ptr<slots::SlotGameLogger> Logger;
  std::shared_ptr<utils::IMainThreadScheduler> Scheduler;
  Callback<const EngineEvent&, const std::string&> Deliver;  // main thread only

  void Receive(const EngineEvent& event, const char* payload) const;
  // Call only from inside a catch block, because the text comes from std::current_exception.
  void LogFailure(const EngineEvent& event) const {
    Logger->LogFormat(kTag, slots::LogLevel::Error, "Unhandled Exception occured on callback {0}: {1}", event.Name,
                      FullTextOf(std::current_exception()));
  }
};

// The try covers the whole body because the caller is noexcept: an exception from cleaning or
// scheduling that got past here would end the process. A payload that is not valid JSON is
// therefore logged and its event dropped.
void Receiver::Receive(const EngineEvent& event, const char* payload) const try {
  Logger->LogFormat(kTag, slots::LogLevel::Debug, "Cleaning JSON floats from {0} TOLVAR payload", event.Name);
  std::string text = ClearJsonFloats(payload ? payload : "");
  Logger->LogFormat(kTag, slots::LogLevel::Debug, "TriggerCallback: {0}, {1}", event.Name, network::MaskSecrets(text));
  // The text is moved only after it has been logged. The task holds its own copy of the callback
  // and the text, as the library's payload pointer is not kept beyond this call.
  Scheduler->Schedule([deliver = Deliver, &event, text = std::move(text)] { deliver(event, text); });
} catch (...) {
  LogFailure(event);
}

// The library's callback has no argument for an object, so the current one is found here.
struct CurrentReceiver {
  std::mutex Lock;
  // Weak, so that this global does not keep a disposed object's receiver alive. Get turns it into
  // a shared pointer under the lock, which keeps the receiver valid for the rest of a callback.
  std::weak_ptr<const Receiver> Current;

  // Never destroyed, since the library's threads may run until the process ends.
  static CurrentReceiver& Instance() {
    static auto& instance = *new CurrentReceiver;
    return instance;
  }
  std::shared_ptr<const Receiver> Get() {
    const std::lock_guard lock(Lock);
    return Current.lock();
  }
  void Set(const std::shared_ptr<const Receiver>& receiver) {
    const std::lock_guard lock(Lock);
    Current = receiver;
  }
};

class TolvarEvents final : public Object, public ITolvarEvents {
 public:
  TolvarEvents(ITolvarPlatform& platform, std::shared_ptr<slots::SlotGameLogger> logger,
               std::shared_ptr<utils::IMainThreadScheduler> scheduler)
      : _receiver(std::make_shared<const Receiver>(
            std::move(logger), std::move(scheduler),
            Callback<const EngineEvent&, const std::string&>(this, &TolvarEvents::Deliver))) {
    // The receiver must be in place before the library learns of the callback, or an event raised
    // at once would find none and be lost. A newer events object replaces the receiver of an older
    // one.
    CurrentReceiver::Instance().Set(_receiver);
    platform.EngineSetEventCallbackFunction(&EventCallbackHandler);
  }

  // Deliveries already scheduled still reach Deliver, which drops them once the receiver is null.
  void Dispose() override { _receiver.reset(); }

 private:
  void Deliver(const EngineEvent& event, const std::string& payload) {
    const auto receiver = _receiver;  // a listener may dispose this object
    if (!receiver) return;
    try {
      event.Raise(*this, payload);
    } catch (...) {
      receiver->LogFailure(event);
    }
  }

  std::shared_ptr<const Receiver> _receiver;  // null once disposed
};

}  // namespace

// Events with a null or unknown name, or that arrive while there is no receiver, are ignored
// silently. A null payload is allowed and counts as empty text.
void EventCallbackHandler(const char* eventName, const char* payload) noexcept {
  const auto receiver = CurrentReceiver::Instance().Get();
  if (!receiver || !eventName) return;
  const auto event = std::ranges::find(kEvents, std::string_view(eventName), &EngineEvent::Name);
  if (event != std::end(kEvents)) receiver->Receive(*event, payload);
}

std::shared_ptr<ITolvarEvents> MakeTolvarEvents(ITolvarPlatform& platform,
                                                std::shared_ptr<slots::SlotGameLogger> logger,
                                                std::shared_ptr<utils::IMainThreadScheduler> scheduler) {
  return Make<TolvarEvents>(platform, std::move(logger), std::move(scheduler));
}

}  // namespace qs::native_slots
