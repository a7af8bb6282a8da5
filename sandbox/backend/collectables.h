#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A season of collectable cards: four sets of the same animals, which follow one another, and a jackpot set of letters.
// Spins bring boxes, and sometimes a wildcard. The cards in them follow one another too, so that a test knows them.
class Collectables final : public Feature {
 public:
  static constexpr int kJackpotSet = 5;
  static constexpr int kCoinsForABox = 10'000;  // after the season, also for a wildcard

  explicit Collectables(Backend& backend);
  void Step(float seconds) override;

  void AddBoxes(int tierId, int count) { _boxes[tierId] += count; }
  void AddBox(const Json& box);
  void AddWildcard(int points);
  void AddTradePoints(int points) { _duplicates += points; }
  void EndSeasonIn(double seconds);
  // The player can no longer use what is in them, not even in a trade.
  bool AreBoxesWorthless() const { return _hasEnded || HasEverything(); }
  // Gives the player all cards of the set, or all letters.
  void CompleteSet(int setId);
  void CompleteCurrentSet() { CompleteSet(_currentSet); }
  // As if the player had finished the sets before this one.
  void SkipToSet(int setId);
  // Lets the player start the event that raises the rewards of his cards' levels for this time.
  void OfferOverdrive(long seconds);

 private:
  struct Card {
    std::string State = "Uncollected";
    int Level = 0;
    int Points = 0;

    bool IsDone() const { return State == "Collected" || State == "Shown"; }
  };

  std::string PackSeasonArt() const;
  Json Season() const;
  JsonArray RewardsOf(int setId) const;
  Json Status() const;
  Json StatusOf(int cardId) const;
  JsonArray UnopenedBoxes() const;

  bool IsInOverdrive() const;
  Json LevelReward(int cardId, int level) const;
  ScriptedAnswer OpenBoxes(int tierId, int count, bool isOneBox);
  Json Draw(int tierId);
  Json Give(int cardId, int points);
  ScriptedAnswer Trade(const Request& request);
  ScriptedAnswer UpgradeLevels(const Request& request);
  JsonArray RaiseLevels(int cardId);
  ScriptedAnswer FinishCards(const Request& request);
  ScriptedAnswer FinishSet(int setId);
  ScriptedAnswer MoveOn(int setId);
  ScriptedAnswer Replay(int setId);
  ScriptedAnswer ApplyWildcard(const Request& request);
  void PayLastRewards();

  const Json& RulesOf(int setId) const { return _rules["sets"][static_cast<std::size_t>(setId - 1)]; }
  std::vector<int> CardsOf(int setId) const;
  bool IsComplete(int setId) const;
  bool IsAlbumComplete() const;
  bool HasEverything() const { return IsAlbumComplete() && IsComplete(kJackpotSet); }  // also all letters
  void CountSpins();

  const Json _rules = _backend.File("data/collectables/rules.json");
  DateTime _end;
  bool _hasEnded = false;
  std::map<int, Card> _cards;
  std::map<int, int> _boxes;               // by tier
  std::map<std::int64_t, int> _wildcards;  // points by box id
  std::int64_t _lastWildcard = 0;
  std::int64_t _spinsCounted = 0;
  int _boxesWon = 0;  // by spinning
  int _drawn = 0;
  int _currentSet = 1;
  int _replays = 0;  // of the prestige set
  std::int64_t _duplicates = 0;
};

}  // namespace qs::sandbox
