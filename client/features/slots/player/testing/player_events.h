/*
 * Turns the events of a player into lines of text in one list, in the order they were raised, so
 * that a test can compare a whole sequence at once. Follow subscribes to the player, and Take
 * hands out the lines and empties the list.
 */
#pragma once

#include <exception>
#include <string>
#include <utility>
#include <vector>

#include "base/format.h"
#include "client/features/slots/player/slot_exception.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::slots {

// Records what a game's player tells the client: "SpinStarted 100", "AutoPlay on".
class PlayerEvents {
 public:
  // The listeners keep a pointer to this object, so it must stay in place for as long as the
  // player can raise events.
  void Follow(ISlotPlayer& player) {
    const auto record = [this](std::string text) { _events.push_back(std::move(text)); };
    player.PlayStarted += [=] { record("PlayStarted"); };
    player.PlayEnded += [=] { record("PlayEnded"); };
    player.PlayFeatureStarted += [=] { record("PlayFeatureStarted"); };
    player.PlayFeatureEnded += [=] { record("PlayFeatureEnded"); };
    player.SpinStarted += [=](auto spin) { record(Format("SpinStarted {0}", spin.CoinsWithdrawn)); };
    player.SpinEnded += [=](auto spin) { record(Format("SpinEnded {0}", spin.WinAmount)); };
    player.BalanceInsufficient += [=] { record("BalanceInsufficient"); };
    player.HomeButtonPressed += [=] { record("HomeButtonPressed"); };
    player.GameRulesToggled += [=](bool isOn) { record(isOn ? "GameRules on" : "GameRules off"); };
    player.AutoPlayToggled += [=](bool isOn) { record(isOn ? "AutoPlay on" : "AutoPlay off"); };
    player.ErrorOccured += [=](const std::exception_ptr& failure) {
      // Null for an error of another type, whose message is recorded instead of a code.
      const auto* const known = As<SlotException>(failure);
      record(known ? Format("Error {0}", known->Code()) : "Error " + MessageOf(failure));
    };
  }

  // The events since the last time.
  std::vector<std::string> Take() { return std::exchange(_events, {}); }

 private:
  std::vector<std::string> _events;
};

}  // namespace qs::slots
