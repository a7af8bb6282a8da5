/*
 * Sends the lobby's commands to a script game, each as a method name and a parameter text, mostly
 * JSON. Most methods go through Execute, which logs the call with masked secrets and returns the
 * platform's reply. SetBet and TriggerAutoPlay go through ExecuteOrEnqueue, which stores the call
 * while _isEnabled is false, and SetEnabled(true) later sends what was stored. UpdateJackpots
 * calls the platform directly and so skips the log.
 */
#include "client/features/script_slots/bridge/pellacor_methods.h"

#include <utility>

#include "base/json.h"
#include "client/core/network/secret_mask.h"
#include "client/features/script_slots/bridge/pellacor_platform.h"
#include "client/features/script_slots/loading/pellacor_game_configuration.h"
#include "client/features/slots/player/payload_translators.h"
#include "engine/native/render_thread.h"
#include "engine/platform.h"

namespace qs::script_slots {
namespace {

using Translators = slots::SimplePayloadTranslators;

constexpr const char* kMethodsTag = "PellacorMethods";

JsonArray ArrayOf(const std::vector<std::int64_t>& values) { return {values.begin(), values.end()}; }

class PellacorMethods final : public Object, public IPellacorMethods {
 public:
  PellacorMethods(std::shared_ptr<IPellacorPlatform> platform, std::shared_ptr<slots::SlotGameLogger> logger)
      : _platform(std::move(platform)), _logger(std::move(logger)) {}

  void SetBalance(std::int64_t balance) override { Execute("updateBalance", Translators::ToJson(balance)); }
  void SetMuted(bool isMuted) override { Execute("setMuted", Translators::ToJson(isMuted)); }
  // The game hears "setEnabled" before the stored calls, so they reach it when it is already
  // enabled. Disabling sends nothing from the queue.
  void SetEnabled(bool isEnabled) override {
    _isEnabled = isEnabled;
    Execute("setEnabled", Translators::ToJson(isEnabled));
    if (!isEnabled) return;
    // The queue is emptied before the loop starts, so a call that is stored meanwhile cannot
    // disturb the iteration, and enabling twice sends nothing twice. Calls keep their order and
    // are not merged: SetBet(2) and SetBet(5) made while disabled are both sent, with 5 last.
    for (const auto& [name, parameters] : std::exchange(_pendingMethodCalls, {})) Execute(name, parameters);
  }
  void SetPaused(bool isPaused) override { Execute("setPaused", Translators::ToJson(isPaused)); }
  void Spin() override { Execute("spin"); }
  void TriggerAutoPlay(bool isEnabled) override { ExecuteOrEnqueue("triggerAutoPlay", Translators::ToJson(isEnabled)); }
  void SetBet(std::int64_t betIndex) override { ExecuteOrEnqueue("setBet", Translators::ToJson(betIndex)); }
  void UpdateBetLevels(std::int64_t betIndex, int minLevelIndex, int maxLevelIndex) override {
    // The game gets a plain array, so the order carries the meaning: a bet index of 2 with levels
    // 0 to 9 is sent as [2,0,9].
    Execute("updateBetLevels", Json(JsonArray{betIndex, minLevelIndex, maxLevelIndex}).ToString());
  }
  void ReconnectSocket() override { Execute("reconnectSocket"); }

  // Not logged, since the jackpots rise all the time.
  void UpdateJackpots(const JackpotUpdatePayload& jackpots) override {
    _platform->HandleCall("updateJackpotLevels",
                          Json(JsonObject{{"jackpotLevels", ArrayOf(jackpots.JackpotLevels)},
                                          {"tickerLevels", ArrayOf(jackpots.TickerValues)},
                                          {"tickingIntervals", ArrayOf(jackpots.TickingIntervals)}})
                              .ToString());
  }

  void SetPayloadData(const std::optional<FreeSpinOffer>& freeSpin) override {
    // "type" is sent in both cases, and "payloadData" only with an offer. Without one the game
    // gets just {"type":"sponsored_spin"}, which withdraws the last offer.
    JsonObject data{{"type", "sponsored_spin"}};
    if (freeSpin) {
      data["payloadData"] = JsonObject{{"method", "allocated_item"},
                                       {"item_method_data", JsonObject{{"wager", freeSpin->Wager},
                                                                       {"bet_index", freeSpin->BetIndex},
                                                                       {"game_category", freeSpin->GameCategory}}}};
    }
    Execute("setPayloadData", Json(std::move(data)).ToString());
  }
  bool CreateGame(const PellacorGameConfiguration& configuration) override {
    // The one reply that this class reads; the other methods ignore theirs.
    return Translators::FromJsonToBool(Execute("createGame", configuration.ToJson()));
  }
  void DestroyGame() override {
    Execute("destroyGame");
    // Runs after the call has returned, so that it also covers the render state which the game's
    // end leaves behind.
    Platform::Get<IRenderThread>().InvalidateState();
  }
  void TriggerFeature(int featureId) override { Execute("trigger", Translators::ToJson(featureId)); }
  void SetKeyboardInputResult(const PellacorKeyboardResultPayload& result) override {
    Execute("sendKeyboardTextString",
            Json(JsonObject{{"tokenName", result.TokenName}, {"value", result.UserInput}}).ToString());
  }
  void CancelKeyboardInput(const std::string& tokenName) override {
    Execute("keyboardInputCancel", Json(JsonObject{{"tokenName", tokenName}}).ToString());
  }

 private:
  // Calls without arguments send an empty text as parameters. The call is logged first, so it is
  // in the log even if the platform throws.
  std::string Execute(const std::string& name, const std::string& parameters = "") {
    LogCall("Execute: {0}, {1}", name, parameters);
    return _platform->HandleCall(name, parameters);
  }

  // Returns no reply, since a stored call has none yet. Only calls that must not get lost while
  // the game is disabled belong here; a call made through Execute is sent at once in either state.
  void ExecuteOrEnqueue(const std::string& name, const std::string& parameters) {
    if (_isEnabled) {
      Execute(name, parameters);
      return;
    }
    LogCall("Enqueue: {0}, {1}", name, parameters);
    _pendingMethodCalls.emplace_back(name, parameters);
  }

  // Both formats take the name as {0} and the parameters as {1}. Masking happens here, so callers
  // pass the parameters as they are.
  void LogCall(std::string_view format, const std::string& name, const std::string& parameters) const {
    _logger->LogFormat(kMethodsTag, slots::LogLevel::Debug, format, name, network::MaskSecrets(parameters));
  }

  const std::shared_ptr<IPellacorPlatform> _platform;
  const std::shared_ptr<slots::SlotGameLogger> _logger;
  // Holds copies, since the callers' strings are gone by the time the calls are sent.
  std::vector<std::pair<std::string, std::string>> _pendingMethodCalls;  // names and parameters
  // Starts as true, so bets and autoplay calls made before the first SetEnabled are sent directly.
  bool _isEnabled = true;
};

}  // namespace

std::shared_ptr<IPellacorMethods> MakePellacorMethods(std::shared_ptr<IPellacorPlatform> platform,
                                                      std::shared_ptr<slots::SlotGameLogger> logger) {
  return Make<PellacorMethods>(std::move(platform), std::move(logger));
}

}  // namespace qs::script_slots
