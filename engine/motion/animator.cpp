/*
 * Runs either the states of a controller or, without one, the rows of AnimatorScript. Changes come
 * in as stimuli; what follows from them is queued in _pending and carried out by ReactToDue in a
 * later frame than the stimulus. Animate moves the clock, handles what is due, advances the layers
 * and then handles what they have queued. Clips and reactions may call back into the animator, so
 * much of the code expects its layers, queue or controller to change under it.
 */
#include "engine/motion/animator.h"

#include <algorithm>
#include <utility>

#include "engine/engine.h"

namespace qs {
namespace {

std::int64_t CurrentFrame() { return Engine::Current().Time().Frame; }

// A clip without length counts as finished at once, which also avoids dividing by zero.
double ShareOf(const AnimationClip& clip, double time) { return clip.Length > 0 ? time / clip.Length : 1; }

}  // namespace

double Animator::Parameter(AnimatorHash name) const {
  const auto found = _parameters.find(name);
  if (found != _parameters.end()) return found->second;
  if (!Controller) return 0;
  const auto start = Controller->Parameters.find(name);
  return start == Controller->Parameters.end() ? 0 : start->second;
}

void Animator::SetParameter(const AnimatorStimulus& stimulus) {
  // An existing entry is left alone by emplace, so the exchange below stores the new value and
  // tells whether it differs. A first set counts as a change even if it equals the controller's
  // starting value.
  const auto [found, isNew] = _parameters.emplace(stimulus.Name, stimulus.Value);
  const bool isChanged = isNew || std::exchange(found->second, stimulus.Value) != stimulus.Value;
  // AnimatorScript reacts to a bool even if it is unchanged, since the caller may then wait for the resulting event.
  if (isChanged || (!Controller && stimulus.What == AnimatorStimulus::Kind::Bool)) Stimulate(stimulus);
}

void Animator::SetBool(AnimatorHash name, bool value) { SetParameter(AnimatorStimulus::Bool(name, value)); }
void Animator::SetInteger(AnimatorHash name, int value) { SetParameter(AnimatorStimulus::Int(name, value)); }
void Animator::SetFloat(AnimatorHash name, float value) {
  SetParameter({AnimatorStimulus::Kind::Float, name, static_cast<double>(value)});
}

void Animator::SetTrigger(AnimatorHash name) {
  _triggers.insert(name);
  Stimulate(AnimatorStimulus::Trigger(name));
}

void Animator::ResetTrigger(AnimatorHash name) {
  _triggers.erase(name);
  const auto cause = AnimatorStimulus::Trigger(name);
  // Takes back only reactions queued in this frame; those of an earlier SetTrigger still run.
  std::erase_if(_pending,
                [&](const Pending& each) { return each.Cause == cause && each.AfterFrame == CurrentFrame(); });
}

void Animator::Stimulate(const AnimatorStimulus& stimulus) {
  // React stamps its entries with this frame, so they too wait until it is over.
  _stimulatedIn = CurrentFrame();
  if (Controller) return;
  for (const AnimatorScript::Row& row : AnimatorScript::Rows()) {
    if (row.When == stimulus) _pending.push_back({row.Then, _clock + row.Seconds, _stimulatedIn, stimulus});
  }
}

void Animator::Play(AnimatorHash state, int layer, float normalisedTime) {
  const auto index = static_cast<std::size_t>(layer);
  // Without a controller an unknown state is accepted and merely recorded.
  if (!HasState(state, layer) && Controller) {
    Engine::Current().Failed()(std::make_exception_ptr(
        InvalidOperationException("The animator of " + Name() + " has no state that was to be played.")));
    return;
  }
  // Must come before Enter, as it clears the layers when the controller is new; a later Start
  // would otherwise discard the state played here.
  FollowController();
  Stimulate(AnimatorStimulus::State(state));
  if (Controller) {
    Enter(index, Controller->Layers[index].Find(state), normalisedTime);
  } else {
    if (_layers.size() <= index) _layers.resize(index + 1);
    _layers[index] = Layer{.State = state, .EnteredIn = CurrentFrame()};
  }
}

bool Animator::HasState(AnimatorHash state, int layer) const {
  if (!Controller) return AnimatorScript::HasState(state);
  const auto& layers = Controller->Layers;
  const auto index = static_cast<std::size_t>(layer);
  return index < layers.size() && layers[index].Find(state) < layers[index].States.size();
}

Animator::StateInfo Animator::CurrentState(int layer) const {
  const auto index = static_cast<std::size_t>(layer);
  if (index >= _layers.size() || !_layers[index]) return {};
  const Layer& now = *_layers[index];
  // Without a clip, a state is over on the next frame.
  const double share = now.Clip ? ShareOf(now.Clip->Clip(), now.Time) : now.EnteredIn < CurrentFrame() ? 1 : 0;
  // Time is not wrapped, so a looping clip of 1 second gives a share of 2.5 after 2.5 seconds at
  // normal speed.
  return {now.State, static_cast<float>(share)};
}

std::shared_ptr<const AnimationClip> Animator::FindClip(std::string_view name) const {
  if (!Controller) return {};
  for (const auto& layer : Controller->Layers) {
    for (const auto& state : layer.States) {
      if (state.Clip->Name == name) return state.Clip;
    }
  }
  return {};
}

void Animator::Rebind() {
  Reset();
  if (IsLive()) Start();
}

void Animator::OnEnabled() {
  AnimatedComponent::OnEnabled();
  if (!_hasStarted) Start();
}

void Animator::OnDisabled() {
  // Disabling just this component keeps its state; only an inactive object resets it, unless
  // KeepsState is set.
  if (!*KeepsState && !Owner().IsActiveInHierarchy()) Reset();
}

void Animator::Reset() {
  _parameters.clear();
  _triggers.clear();
  _layers.clear();
  _pending.clear();
  _hasStarted = false;
}

// A new controller starts in its own initial states.
void Animator::FollowController() {
  if (_followed == Controller.Get()) return;
  _followed = Controller;
  _layers.clear();
}

// Keeps any state that Play selected before the start.
void Animator::Start() {
  _hasStarted = true;
  FollowController();
  if (Controller) {
    _stimulatedIn = CurrentFrame();
    _layers.resize(Controller->Layers.size());
    for (std::size_t i = 0; i < _layers.size(); ++i) {
      if (!_layers[i]) Enter(i, 0, 0);
    }
  } else if (_layers.empty()) {
    Stimulate(AnimatorStimulus::Start());
  }
}

void Animator::Animate(const FrameTime& time) {
  _clock += time.Delta;
  if (_followed != Controller.Get()) Start();
  // Runs first so that parameters and states changed by a reaction count for the layers in this
  // frame.
  ReactToDue(time.Frame);
  if (Controller) {
    for (std::size_t i = 0; IsLive() && i < _layers.size(); ++i) Advance(i, time);
  }
  ReactToDue(time.Frame);
}

void Animator::Advance(std::size_t index, const FrameTime& time) {
  // This copy keeps the controller, and with it states and next, alive if Controller is replaced
  // meanwhile.
  const std::shared_ptr<AnimatorController> controller = Controller;
  const AnimatorController::Layer& states = controller->Layers[index];
  if (!_layers[index]) return;
  Layer& layer = *_layers[index];
  // A state entered in this frame is first shown at its entry time.
  if (layer.EnteredIn != time.Frame) layer.Time += time.Delta * states.States[layer.Index].Speed;
  // Chosen before Show, which then still plays the old clip up to now, so that its last events and
  // values are not lost.
  const AnimatorController::Transition* next = ChooseTransition(layer, states);
  const auto clip = layer.Clip;
  Show(index);
  // Sampling may have entered another state. Every Enter binds a new clip object, so a different
  // pointer reveals even a restart of the same state.
  const bool isStillThere = index < _layers.size() && _layers[index] && _layers[index]->Clip == clip;
  if (!next || !isStillThere) return;
  for (const auto& each : next->Conditions) _triggers.erase(each.Parameter);
  Enter(index, next->To, 0);
  Show(index);
}

void Animator::Enter(std::size_t index, std::size_t state, double normalisedTime) {
  const std::shared_ptr<AnimatorController> controller = Controller;
  const auto& states = controller->Layers[index].States;
  if (_layers.size() <= index) _layers.resize(controller->Layers.size());
  if (_layers[index]) {
    // Exit events are queued before the entry events below, and the queue is searched from the
    // front.
    for (const auto& each : states[_layers[index]->Index].Handlers) {
      if (each.ExecuteOnExit) React({AnimatorReaction::Kind::Event, each.EventName});
    }
  }
  const auto& clip = states[state].Clip;
  const double time = normalisedTime * clip->Length;
  // Entering at 0 marks events as called until -1, so that one at time 0 is still found; entering
  // halfway leaves out those before that point.
  _layers[index] = Layer{states[state].Name, state, time, time > 0 ? time : -1, CurrentFrame(), Bind(clip)};
  for (const auto& each : states[state].Handlers) {
    if (!each.ExecuteOnExit) React({AnimatorReaction::Kind::Event, each.EventName});
  }
}

std::shared_ptr<const BoundClip> Animator::Bind(const std::shared_ptr<AnimationClip>& clip) {
  try {
    return std::make_shared<BoundClip>(clip, Owner());
  } catch (const TemplateException&) {
    Engine::Current().Failed()(std::current_exception());
    // A clip that does not fit the object is reported, but the state still gets it without an
    // object, as its length is needed for timing.
    return std::make_shared<BoundClip>(clip);
  }
}

void Animator::Show(std::size_t index) {
  Layer& layer = *_layers[index];
  // Holds the clip, since Sample may replace the layer that owns it.
  const auto clip = layer.Clip;
  const double now = layer.Time;
  for (const AnimationClip::Event* each : clip->EventsBetween(std::exchange(layer.CalledUntil, now), now)) {
    React({AnimatorReaction::Kind::Call, {}, each->Operation, each->With});
  }
  clip->Sample(now);  // last, since the properties it sets may affect this animator
}

const AnimatorController::Transition* Animator::ChooseTransition(const Layer& layer,
                                                                 const AnimatorController::Layer& states) const {
  const double share = ShareOf(layer.Clip->Clip(), layer.Time);
  const auto isMet = [&](const AnimatorController::Transition& each) {
    // With an ExitTime of 0.75 and a clip of 2 seconds, a transition has to wait until 1.5
    // seconds.
    return share >= each.ExitTime && std::all_of(each.Conditions.begin(), each.Conditions.end(),
                                                 [this](const auto& condition) { return IsMet(condition); });
  };
  // Only a trigger may lead from a state to itself; a bool that stays true would restart the state every frame.
  const auto isNews = [&](const AnimatorController::Transition& each) {
    return each.To != layer.Index ||
           std::any_of(each.Conditions.begin(), each.Conditions.end(),
                       [this](const auto& condition) { return _triggers.contains(condition.Parameter); });
  };
  // Transitions from any state go before those of the current one, and within a list the first
  // match wins.
  for (const auto& each : states.FromAny) {
    if (isMet(each) && isNews(each)) return &each;
  }
  for (const auto& each : states.States[layer.Index].Transitions) {
    if (isMet(each)) return &each;
  }
  return nullptr;
}

bool Animator::IsMet(const AnimatorController::Condition& condition) const {
  using Test = AnimatorController::Condition::Test;
  // A set trigger reads as 1, whatever value a parameter of that name has.
  const double value = _triggers.contains(condition.Parameter) ? 1 : Parameter(condition.Parameter);
  switch (condition.Asks) {
    case Test::Is:
      return value == condition.Value;
    case Test::Not:
      return value != condition.Value;
    case Test::Above:
      return value > condition.Value;
    case Test::Below:
      return value < condition.Value;
  }
  return false;
}

void Animator::React(AnimatorReaction reaction) {
  _pending.push_back({std::move(reaction), _clock, _stimulatedIn, {}});
}

void Animator::ReactToDue(std::int64_t frame) {
  const auto isDue = [&](const Pending& each) { return each.AfterFrame < frame && each.Due <= _clock; };
  while (IsLive()) {
    const auto next = std::find_if(_pending.begin(), _pending.end(), isDue);
    if (next == _pending.end()) return;
    const AnimatorReaction reaction = std::move(next->What);
    // Erased before it runs, as the reaction may change the queue; for the same reason each round
    // searches anew.
    _pending.erase(next);
    try {
      Do(reaction);
    } catch (...) {
      Engine::Current().Failed()(std::current_exception());
    }
  }
}

void Animator::Do(const AnimatorReaction& reaction) {
  switch (reaction.What) {
    case AnimatorReaction::Kind::Event:
      return ExecuteAction(reaction.Name);
    case AnimatorReaction::Kind::State:
      // Play sends a state stimulus, so one row of AnimatorScript can lead on to the next.
      return Play(reaction.Name);
    case AnimatorReaction::Kind::Call:
      static_cast<void>(CallOperation(Owner(), reaction.Operation, reaction.With));
  }
}

}  // namespace qs
