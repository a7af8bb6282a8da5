/*
 * Answers the client's requests about tutorials and journeys. The journeys stay as they were
 * loaded, and progress is kept apart from them as one number for each journey, the count of its
 * completed steps. The constructor loads both sets of journeys, and only then may offers reset
 * their counts. WithProgress joins a journey with its count for an answer, while Advance raises
 * the count and has Rewards pay for the step.
 */
#include "sandbox/backend/tutorials.h"

#include <algorithm>

#include "base/seq.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {

using network::MeridialError;

const FeatureOf<Tutorials> kTutorials;

namespace {

// The first step of the first mission brings what the first milestone still needs.
constexpr std::int64_t kZarnelOfNewPlayer = 240;

// Both the key of a journey in _completedSteps and the projection by which Advance searches
// journeys and steps.
std::string NameOf(const Json& journeyOrStep) { return journeyOrStep["internal_name"].As<std::string>(); }

}  // namespace

Tutorials::Tutorials(Backend& backend) : Feature(backend) {
  Add(_backend.File("data/journeys.json"), !backend.GetOptions().HasTutorials);
  // Both sets have to be added before anything is offered: Offer looks the name up with at(),
  // which throws for a journey that is not in the map yet.
  Add(_firstTimeJourneys, true);
  const NewPlayerMeets meets = backend.GetOptions().NewPlayer;
  if (meets == NewPlayerMeets::FirstTimeExperience) OfferFirstTimeExperience();
  if (meets == NewPlayerMeets::OlderTutorials) OfferOlderTutorials();
  backend.AddTo("/init", [this](const Request&) {
    // Read at each request and not once in the constructor, so that the experience can still be
    // switched on afterwards.
    if (!_hasFirstTimeExperience) return JsonObject();
    const Json flag = JsonObject{{"name", "ftue_nextgen"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  backend.AddTo("/init", [this](const Request&) {
    if (!_hasOlderTutorials) return JsonObject();
    const int firstTile = AllGames().front().SetGameId();
    return JsonObject{{"tutorial", JsonObject{{"show", true}, {"game_configuration", firstTile}}}};
  });
  backend.Route("/tutorial", [this](const Request&) {
    _player.Set("tutorial", true);
    // From here on, /init no longer asks the client to show the tutorial, so loading again does
    // not start it anew.
    _hasOlderTutorials = false;
    return Success();
  });
  backend.Route("GET /journeys", [this](const Request& request) {
    const auto names = request.List("journey_internal_names[]");
    JsonArray journeys;
    for (const Json& each : _journeys) {
      // A request that names no journeys gets all of them.
      if (names.empty() || IndexOf(names, NameOf(each)) >= 0) journeys.push_back(WithProgress(each));
    }
    return Success(JsonObject{{"journeys", std::move(journeys)}});
  });
  backend.Route("POST /journeys/advance", [this](const Request& request) { return Advance(request); });
}

void Tutorials::Add(const Json& journeys, bool areCompleted) {
  for (const Json& each : journeys.Items()) {
    _journeys.push_back(each);
    _completedSteps[NameOf(each)] = areCompleted ? each["steps"].Items().size() : 0;
  }
}

void Tutorials::OfferFirstTimeExperience() {
  _hasFirstTimeExperience = true;
  // Adds the difference and not the amount, so that the balance ends at 240 whatever it was: a
  // player with 1000 gets -760.
  _player.Add("zarnel", kZarnelOfNewPlayer - _player.Balance("zarnel"));
  for (const Json& each : _firstTimeJourneys.Items()) Offer(NameOf(each));
  // Has to follow the loop, which sets this count to 0 as well.
  _completedSteps.at("mission_pack_reminder") = 1;  // he has yet to see the pack
}

// A completed journey stays at its last step.
Json Tutorials::WithProgress(const Json& journey) const {
  JsonArray steps;
  for (const Json& each : journey["steps"].Items()) {
    // The size before the step is added is its position, so positions count from 0.
    steps.push_back(Merged(each, JsonObject{{"position", steps.size()}}));
  }
  const std::size_t completed = _completedSteps.at(NameOf(journey));
  // With three steps, a count of 1 makes the step at position 1 the current one. A count of 3
  // would point past the end, so it is held at position 2, and "completed" tells the two cases
  // apart. A journey needs at least one step for this.
  const std::size_t current = std::min(completed, steps.size() - 1);
  JsonObject members = journey.Members();
  members["current_step"] = steps[current]["internal_name"];
  members["current_step_position"] = current;
  members["completed"] = completed == steps.size();
  // Moved last, because the lines above still read the steps.
  members["steps"] = std::move(steps);
  return members;
}

// Pays for a step that the player has completed, but not for those that he skips. A repeated request pays nothing.
ScriptedAnswer Tutorials::Advance(const Request& request) {
  const std::string name = request.Text("internal_name");
  const auto journey = std::ranges::find(_journeys, name, NameOf);
  if (journey == _journeys.end()) return Refusal(MeridialError::ChangesCantBeApplied, "No such journey");
  const JsonArray& steps = (*journey)["steps"].Items();
  const auto step = std::ranges::find(steps, request.Text("step_internal_name"), NameOf);
  if (step == steps.end()) return Refusal(MeridialError::ChangesCantBeApplied, "No such step");

  std::size_t& completed = _completedSteps.at(name);
  // The position of the named step equals the number of steps before it, so naming a step makes it
  // the current one and completes those before it. Only "complete" gets past the last step.
  const std::size_t target = request.Text("complete") == "true" ? steps.size() : step - steps.begin();
  JsonArray rewards;
  // With a count of 1, naming the step at position 2 pays for the one at position 1. Naming
  // position 3 skips a step and pays nothing, and neither does naming position 0 or 1.
  if (target == completed + 1) {
    for (const Json& each : steps[completed]["rewards"].Items()) {
      rewards.push_back(_backend.Get<Rewards>().Pay("journey_step", NameOf(steps[completed]), each));
    }
  }
  // A late or repeated request never takes progress back. The answer is built after this, so that
  // it shows the new step.
  completed = std::max(completed, target);
  const Json now = WithProgress(*journey);
  return Success(JsonObject{{"current_step", now["current_step"]},
                            {"current_step_position", now["current_step_position"]},
                            {"user", _player.ToJson()},
                            {"rewards", std::move(rewards)}});
}

}  // namespace qs::sandbox
