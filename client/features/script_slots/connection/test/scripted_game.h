#pragma once

#include <string>
#include <vector>

#include "base/object.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"

namespace qs::script_slots {

struct ScriptedEvents final : Object, IPellacorEvents {
  void Dispose() override {}
};

// Records the calls that this folder makes.
struct RecordingMethods final : Object, IPellacorMethods {
  std::vector<std::string> Calls;

  void ReconnectSocket() override { Calls.push_back("reconnect"); }
  void SetKeyboardInputResult(const PellacorKeyboardResultPayload& result) override {
    // The token "motto" with the input "go" is recorded as "motto: go".
    Calls.push_back(result.TokenName + ": " + result.UserInput);
  }
  void CancelKeyboardInput(const std::string& tokenName) override { Calls.push_back(tokenName + " cancelled"); }

  // The calls from here on leave no trace in Calls, so a test cannot use the list to prove that
  // they were not made.
  void SetBalance(std::int64_t) override {}
  void SetMuted(bool) override {}
  void SetEnabled(bool) override {}
  void SetPaused(bool) override {}
  void Spin() override {}
  void TriggerAutoPlay(bool) override {}
  void SetBet(std::int64_t) override {}
  void UpdateBetLevels(std::int64_t, int, int) override {}
  void UpdateJackpots(const JackpotUpdatePayload&) override {}
  void SetPayloadData(const std::optional<FreeSpinOffer>&) override {}
  bool CreateGame(const PellacorGameConfiguration&) override { return true; }
  void DestroyGame() override {}
  void TriggerFeature(int) override {}
};

}  // namespace qs::script_slots
