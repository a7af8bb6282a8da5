#include "client/gui/popups/handler_batch.h"

#include <unordered_map>
#include <utility>

#include "base/log/log.h"
#include "client/gui/popups/handler.h"
#include "client/gui/views/view_outcomes.h"
#include "engine/engine.h"

namespace qs::popups {
namespace {

// A handler that throws must not prevent the call to the other handlers.
void Tell(std::shared_ptr<IHandler> handler, void (IHandler::*news)()) {
  try {
    (*handler.*news)();
  } catch (...) {
    Engine::Current().Failed()(std::current_exception());
  }
}

TypeKey TypeOf(const IHandler& handler) {
  const auto* object = dynamic_cast<const Object*>(&handler);
  return object ? object->Type() : TypeKey::Of<IHandler>();
}

// Leaves out a handler for a while if its popup cannot be loaded. Otherwise it would try again in every frame, or after
// every restart: that is why the attempts outlive the batches.
class Attempts {
 public:
  explicit Attempts(Engine& engine) {
    auto& views = engine.Get<views::ViewOutcomes>();
    views.Opened += [this] { _failures.erase(std::exchange(_lastActed, {})); };
    views.Failed += [this] {
      Failures& failures = _failures[std::exchange(_lastActed, {})];
      ++failures.Count;
      failures.Last = Now();
    };
  }

  bool TryExecuteAction(IHandler& handler, TypeKey type) {
    if (IsLeftOut(type)) return false;
    const TypeKey before = std::exchange(_lastActed, type);  // first, because the view may fail during the call
    if (handler.TryExecuteAction()) return true;
    _lastActed = before;
    return false;
  }

 private:
  static constexpr int kMost = 2;
  static constexpr double kPauseSeconds = 300;

  struct Failures {
    int Count = 0;
    double Last = 0;
  };

  static double Now() { return Engine::Current().Time().RealSinceStart; }

  bool IsLeftOut(TypeKey type) const {
    const auto failures = _failures.find(type);
    return failures != _failures.end() && failures->second.Count >= kMost &&
           Now() - failures->second.Last < kPauseSeconds;
  }

  TypeKey _lastActed;  // empty once its view has opened or failed
  std::unordered_map<TypeKey, Failures> _failures;
};

}  // namespace

void HandlerBatch::RegisterHandler(std::shared_ptr<IHandler> handler) {
  const TypeKey type = TypeOf(*handler);
  _handlers.push_back({std::move(handler), type});
}

void HandlerBatch::EnableHandlers() {
  const auto alive = Self(this);
  if (!_isEnabled) {
    Log::Info(this, "Enabling handler batch");
    SetEnabled(true);
  }
  if (!_handlers.empty()) ExecutePendingActions();
}

void HandlerBatch::DisableHandlers() {
  if (!_isEnabled) return;
  const auto alive = Self(this);
  Log::Info(this, "Disabling handler batch");
  SetEnabled(false);
}

void HandlerBatch::Destroy() {
  Log::Info(this, "Destroy handler batch");
  _isEnabled = false;
  for (const auto& each : std::exchange(_handlers, {})) Tell(each.Handler, &IHandler::Destroy);
}

// These loops use indices because a handler may change the list, and copying it every frame would be wasteful.
void HandlerBatch::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  for (std::size_t i = 0; i < _handlers.size() && _isEnabled == isEnabled; ++i) {
    Tell(_handlers[i].Handler, isEnabled ? &IHandler::Enable : &IHandler::Disable);
  }
}

void HandlerBatch::ExecutePendingActions() {
  if (!_isEnabled) return Log::Warn(this, "Cannot execute pending actions. Handler batch is disabled");
  const std::int64_t frame = Engine::Current().Time().Frame;
  if (frame == _lastPassFrame) {
    return Log::Info(this, "Pending actions tried to be executed on the same frame. Current FrameCount: {0}", frame);
  }
  _lastPassFrame = frame;
  auto& attempts = Engine::Current().Get<Attempts>();
  for (std::size_t i = 0; i < _handlers.size() && _isEnabled; ++i) {
    const auto [handler, type] = _handlers[i];
    if (!attempts.TryExecuteAction(*handler, type)) continue;
    return Log::Info(this, "Handler blocked the queue by {0}", type.Name());
  }
}

}  // namespace qs::popups
