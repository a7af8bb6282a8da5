/*
 * Turns each command for the slot engine into a named call with JSON parameters on the platform.
 * Commands with a value go through PublishValue, which converts it, and then Publish, which logs
 * and sends; those without one call Publish directly with empty parameters. Touches take a shorter
 * path that skips the log. Drawing does not use named calls: the library supplies a function that
 * is run on the render thread. Only CreateGame looks at the library's reply.
 */
#include "client/features/native_slots/bridge/tolvar_methods.h"

#include <optional>
#include <string>
#include <utility>

#include "base/exception.h"
#include "base/json_writer.h"
#include "client/core/network/secret_mask.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"
#include "client/features/native_slots/loading/tolvar_configuration.h"
#include "client/features/slots/player/payload_translators.h"
#include "engine/native/render_thread.h"
#include "engine/platform.h"

namespace qs::native_slots {
namespace {

// Passed along with the library's function on each Render; no other value is used here.
constexpr int kRenderEvent = 1;

std::string ArrayOf(const std::vector<std::int64_t>& values) {
  return Json(JsonArray(values.begin(), values.end())).ToString();
}

// The phase is not written, because the name of the call already tells it.
std::string TouchJson(const TolvarTouch& touch) {
  JsonWriter writer;
  writer.OpenObject();
  writer.Name("id");
  writer.Number(std::to_string(touch.Id));
  writer.Name("x");
  writer.Real(touch.X);
  writer.Name("y");
  writer.Real(touch.Y);
  writer.CloseObject();
  return writer.Take();
}

class TolvarMethods final : public Object, public ITolvarMethods {
 public:
  TolvarMethods(std::shared_ptr<ITolvarPlatform> platform, std::shared_ptr<slots::SlotGameLogger> logger)
      : _platform(std::move(platform)), _logger(std::move(logger)) {}

  void Render() override {
    // Asked for again on each call, so a function that becomes available later is picked up. Until
    // then a null makes Render do nothing.
    const auto function = _platform->EngineGetRenderEventFunc();
    if (!function) return;
    auto& renderThread = Platform::Get<IRenderThread>();
    renderThread.Run(function, kRenderEvent);
    // Must follow the run: the library's function can change graphics state without the engine
    // noticing, so state remembered from before cannot be relied on.
    renderThread.InvalidateState();
  }

  void SetBalance(std::int64_t balance) override { PublishValue("setBalance", balance); }
  void SetMuted(bool isMuted) override { PublishValue("setMuted", isMuted); }
  void SetVolume(float volume) override { PublishValue("setVolume", volume); }
  void SetEnabled(bool isEnabled) override { PublishValue("setEnabled", isEnabled); }
  void SetBetIndex(std::int64_t betIndex) override { PublishValue("setBet", betIndex); }
  void SetOptionalAssetsAvailable(bool areAvailable) override {
    PublishValue("setOptionalAssetsAvailable", areAvailable);
  }
  void SetPaused(bool isPaused) override { PublishValue("setPaused", isPaused); }

  // Picks the call by the touch's phase. Stationary and cancelled touches send nothing, and a
  // value outside the enum throws. The game coordinate variants are not reached from here; callers
  // use them directly.
  void ProcessTouch(const TolvarTouch& touch) override {
    switch (touch.Phase) {
      case TouchPhase::Began:
        return TouchStart(touch);
      case TouchPhase::Moved:
        return TouchMove(touch);
      case TouchPhase::Ended:
        return TouchEnd(touch);
      case TouchPhase::Stationary:
      case TouchPhase::Canceled:
        return;
    }
    throw ArgumentOutOfRangeException("Unknown touch phase " + std::to_string(static_cast<int>(touch.Phase)));
  }
  void TouchStart(const TolvarTouch& touch) override { SendTouch("startTouch", touch); }
  void TouchMove(const TolvarTouch& touch) override { SendTouch("moveTouch", touch); }
  void TouchEnd(const TolvarTouch& touch) override { SendTouch("endTouch", touch); }
  void GameCoordinateTouchStart(const TolvarTouch& touch) override { SendTouch("startGameCoordinateTouch", touch); }
  void GameCoordinateTouchMove(const TolvarTouch& touch) override { SendTouch("moveGameCoordinateTouch", touch); }
  void GameCoordinateTouchEnd(const TolvarTouch& touch) override { SendTouch("endGameCoordinateTouch", touch); }

  void IncrementBet() override { Publish("incrementBet"); }
  void DecrementBet() override { Publish("decrementBet"); }
  void MaxBet() override { Publish("maxBet"); }
  void Spin() override { Publish("spin"); }
  void NotifyAutoPlay(bool isEnabled) override { PublishValue("notifyAutoPlay", isEnabled); }
  void TriggerFeature(int featureId) override { PublishValue("trigger", featureId); }
  void SetTimerModifier(float speed) override { PublishValue("setTimerModifier", speed); }
  void JackpotWinAvailable(const JackpotWinPayload& win) override {
    // The library gets an array whose order carries the meaning: win, tier, amount. The tier is
    // sent one higher than its position, so a win 7 at position 0 with amount 5000 gives 7, 1,
    // 5000. Widening the position before the addition keeps the sum from overflowing a narrower
    // type.
    Publish("jackpotWinAvailable", ArrayOf({win.WinId, std::int64_t{win.TierPosition} + 1, win.WinAmount}));
  }
  void UpdateJackpots(const JackpotUpdatePayload& jackpots) override {
    Publish("updateJackpotLevels", ArrayOf(jackpots.Values));
  }
  void ClearRecoveryData() override { Publish("clearRecoveryData"); }
  void RecoverySaved() override { Publish("recoverySaved"); }
  bool CreateGame(const TolvarConfiguration& configuration) override {
    // A call without a reply is read as empty text, so the translator alone decides what counts as
    // success.
    return slots::SimplePayloadTranslators::FromJsonToBool(Publish("createGame", configuration.ToJson()).value_or(""));
  }
  void DestroyGame() override {
    Publish("destroyGame");
    // Comes after the call for the same reason as in Render: destroying the game may touch
    // graphics state as well.
    Platform::Get<IRenderThread>().InvalidateState();
  }
  void UpdateMinBetLevel(int level) override { PublishValue("updateMinBetLevel", level); }
  void UpdateMaxBetLevel(int level) override { PublishValue("updateMaxBetLevel", level); }

 private:
  // The overload of ToJson follows from T, so the argument's type at the call decides how it is
  // written: a bool and an int take different forms.
  template <class T>
  void PublishValue(const char* name, T value) {
    Publish(name, slots::SimplePayloadTranslators::ToJson(value));
  }

  // Logs before the call, so the log still names a command during which the library fails.
  // Parameters are masked for the log only; the library receives them unchanged. The result is
  // empty when the library gives no reply, which most commands ignore.
  std::optional<std::string> Publish(const char* name, const std::string& parameters = "") {
    _logger->LogFormat("TolvarMethods", slots::LogLevel::Debug, "Publish: {0}, {1}", name,
                       network::MaskSecrets(parameters));
    return _platform->EngineHandleCall(name, parameters);
  }

  // Not logged: a moving finger sends one with every frame.
  void SendTouch(const char* name, const TolvarTouch& touch) { _platform->EngineHandleCall(name, TouchJson(touch)); }

  const std::shared_ptr<ITolvarPlatform> _platform;
  const std::shared_ptr<slots::SlotGameLogger> _logger;
};

}  // namespace

std::shared_ptr<ITolvarMethods> MakeTolvarMethods(std::shared_ptr<ITolvarPlatform> platform,
                                                  std::shared_ptr<slots::SlotGameLogger> logger) {
  return Make<TolvarMethods>(std::move(platform), std::move(logger));
}

}  // namespace qs::native_slots
