/*
 * Plays a list of tweens on one timeline as a single tween. Every part has a start and an end on
 * that timeline, and the list stays sorted by start. Showing a position moves the parts from the
 * last shown position to the new one, forward or backward. Callbacks may end the sequence in the
 * middle of this, so the loops work on copies and check the list again at each step.
 */
#include "engine/motion/sequence.h"

#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

#include "engine/motion/value_tween.h"

namespace qs {
namespace {

using detail::Calls;
using detail::TweenCore;

// Lies before every possible start, so that a callback of no length at time 0 still counts as not
// yet reached.
constexpr double kBeforeStart = -1;
constexpr double kToItsEnd = std::numeric_limits<double>::infinity();

class SequenceCore : public TweenCore {
 public:
  SequenceCore() : TweenCore(0) {}

  double LastStart() const { return _lastStart; }

  void Insert(double at, std::shared_ptr<TweenCore> part) {
    part->Measure();
    part->IsPart = true;
    part->IsPaused = false;
    const double until = at + part->TotalSeconds();
    const auto isLater = [](double start, const Item& each) { return start < each.Start; };
    // Goes behind the parts with the same start, so parts that start together run in the order in
    // which they were added.
    _items.insert(std::upper_bound(_items.begin(), _items.end(), at, isLater), {at, until, std::move(part)});
    _lastStart = at;
    // A part inserted inside the present length doesn't extend it. One that loops forever makes it
    // infinite, which IsEndless checks.
    Duration = std::max(Duration, until);
  }

  bool IsEndless() const override { return TweenCore::IsEndless() || Duration == kToItsEnd; }

  bool WorksOn(const std::shared_ptr<Anchor>& target) const override {
    return TweenCore::WorksOn(target) || AnyPart([&](const TweenCore& part) { return part.WorksOn(target); });
  }
  bool HasId(std::string_view id) const override {
    return TweenCore::HasId(id) || AnyPart([&](const TweenCore& part) { return part.HasId(id); });
  }

  // Once none of its moving parts is left, the sequence ends too, with its remaining pauses and callbacks.
  bool IsDead() const override {
    const auto isLeft = [](const TweenCore& part) { return part.MovesAnything() && !part.IsEnded() && !part.IsDead(); };
    return TweenCore::IsDead() || (MovesAnything() && !AnyPart(isLeft));
  }
  bool MovesAnything() const override {
    return AnyPart([](const TweenCore& part) { return part.MovesAnything(); });
  }

  void End() override {
    TweenCore::End();
    // The list is emptied before the parts end, so code that runs in response finds no parts left
    // to move.
    for (const Item& each : std::exchange(_items, {})) each.Part->End();
  }

  void Continue() override {
    for (const Item& each : std::vector(_items)) each.Part->Continue();
    // The next position shown then counts as a move from before the start, which reaches the first
    // parts again.
    _shown = kBeforeStart;
    TweenCore::Continue();
  }

 protected:
  // A backward pass mirrors the position: at 1 of 3 seconds, the parts are shown at 2.
  void Show(Calls calls) override { MoveParts(IsBackward() ? Duration - Position() : Position(), calls); }

  void BeginPass() override {
    // Takes the parts back to before their start without callbacks. In the first pass nothing has
    // been shown yet, so this moves nothing.
    if (Looping == LoopType::Restart) MoveParts(kBeforeStart, Calls::Muted);
    if (Looping == LoopType::Incremental) {
      for (const Item& each : std::vector(_items)) each.Part->Continue();
      _shown = kBeforeStart;
    }
  }

 private:
  struct Item {
    double Start;
    double Until;
    std::shared_ptr<TweenCore> Part;
  };

  template <class Choose>
  bool AnyPart(Choose choose) const {
    return std::any_of(_items.begin(), _items.end(), [&](const Item& each) { return choose(*each.Part); });
  }

  // A part's callback may end the whole sequence, which clears the list.
  void MoveParts(double to, Calls calls) {
    // For parts at 0 to 1 and 1 to 2, a move from 0.5 to 1.5 finishes the first and puts the
    // second at 0.5.
    const double from = std::exchange(_shown, to);
    if (to >= from) {
      for (std::size_t i = 0; i < _items.size() && _items[i].Start <= to; ++i) {
        // The copy shares ownership, so the part outlives a callback that clears the list.
        const Item item = _items[i];
        // It was already finished by the previous move, so its callbacks must not come again.
        if (item.Until <= from) continue;
        if (item.Until <= to) {
          item.Part->Advance(kToItsEnd, calls);
        } else {
          item.Part->MoveTo(to - item.Start, calls);
        }
      }
    } else {
      // Goes from the latest start to the earliest, so where parts change the same value, the
      // earliest has the last word. The second check stops the loop once the list is cleared.
      for (std::size_t i = _items.size(); i-- > 0 && i < _items.size();) {
        const Item item = _items[i];
        if (item.Start <= from && item.Until > to) item.Part->Seek(to - item.Start, calls);
      }
    }
  }

  std::vector<Item> _items;  // in the order of their starts
  double _lastStart = 0;
  double _shown = kBeforeStart;
};

}  // namespace

// Only Create() makes sequences, so a sequence's core is always a SequenceCore.
Sequence Sequence::Create() { return Sequence(detail::BeginTween(std::make_shared<SequenceCore>())); }

Sequence Sequence::Insert(float at, const Tween& part) const {
  // A negative time becomes 0, as starts must stay behind kBeforeStart.
  if (part._core && _core) static_cast<SequenceCore&>(*_core).Insert(std::max(at, 0.0f), part._core);
  return *this;
}

Sequence Sequence::Append(const Tween& part) const {
  // The part goes behind whatever ends last, which need not be the part added last.
  if (part._core && _core) static_cast<SequenceCore&>(*_core).Insert(_core->Duration, part._core);
  return *this;
}

Sequence Sequence::Join(const Tween& part) const {
  if (!part._core || !_core) return *this;
  auto& core = static_cast<SequenceCore&>(*_core);
  // Takes the start of the part added last, even when Insert placed it in the middle.
  core.Insert(core.LastStart(), part._core);
  return *this;
}

Sequence Sequence::AppendInterval(float seconds) const { return Append(DelayedCall(seconds, nullptr)); }
Sequence Sequence::AppendCallback(Action call) const { return Append(DelayedCall(0, std::move(call))); }
Sequence Sequence::InsertCallback(float at, Action call) const { return Insert(at, DelayedCall(0, std::move(call))); }

}  // namespace qs
