/*
 * Holds the single table of reactions for animators without a controller. The public Add functions
 * each build a Row for their kind of reaction and pass it to the private Add, which drops exact
 * duplicates. Rows and HasState read the same table, so a row added later counts for them too.
 */
#include "engine/motion/animator_script.h"

#include <algorithm>
#include <utility>

namespace qs {
namespace {

AnimatorReaction RaiseEvent(AnimatorHash name) { return {AnimatorReaction::Kind::Event, name}; }

// A local static is built on first use, so rows can be added even during static initialisation.
std::vector<AnimatorScript::Row>& Table() {
  using When = AnimatorStimulus;
  // The events that the shared views wait for.
  static std::vector<AnimatorScript::Row> rows{
      {When::State("Appear"), RaiseEvent("AnimationFinished")},
      {When::State("Disappear"), RaiseEvent("AnimationFinished")},
      {When::State("MissionsAppear"), RaiseEvent("AnimationFinished")},
      {When::State("RewardsAppear"), RaiseEvent("AnimationFinished")},
      {When::Trigger("TransitionIn"), RaiseEvent("TransitionInFinished")},
      {When::Trigger("TransitionOut"), RaiseEvent("TransitionOutFinished")},
      {When::Bool("Locked", true), RaiseEvent("LockedFinish")},
      {When::Bool("Locked", false), RaiseEvent("UnlockedFinish")},
      {When::Trigger("Out"), RaiseEvent("OutFinish")},
      {When::Start(), RaiseEvent("AppearCompleted")},
      {When::Trigger("Disappear"), RaiseEvent("DisappearCompleted")},
  };
  return rows;
}

}  // namespace

void AnimatorScript::Add(const AnimatorStimulus& when, AnimatorHash event, float seconds) {
  Add({when, RaiseEvent(event), seconds});
}

void AnimatorScript::AddState(const AnimatorStimulus& when, AnimatorHash state, float seconds) {
  Add({when, {AnimatorReaction::Kind::State, state}, seconds});
}

void AnimatorScript::AddCall(const AnimatorStimulus& when, std::string operation, Constant with, float seconds) {
  Add({when, {AnimatorReaction::Kind::Call, {}, std::move(operation), std::move(with)}, seconds});
}

// Several features may need the same row.
void AnimatorScript::Add(Row row) {
  auto& rows = Table();
  // Rows are equal only if the delay matches too: the same event after 0 and after 0.5 seconds
  // makes two rows. Adding may reallocate the table and invalidate references to its rows.
  if (std::find(rows.begin(), rows.end(), row) == rows.end()) rows.push_back(std::move(row));
}

const std::vector<AnimatorScript::Row>& AnimatorScript::Rows() { return Table(); }

// A state exists if a row starts from it or leads to it. A trigger of the same name doesn't count.
bool AnimatorScript::HasState(AnimatorHash state) {
  return std::any_of(Rows().begin(), Rows().end(), [&](const Row& row) {
    return (row.When.What == AnimatorStimulus::Kind::State && row.When.Name == state) ||
           (row.Then.What == AnimatorReaction::Kind::State && row.Then.Name == state);
  });
}

}  // namespace qs
