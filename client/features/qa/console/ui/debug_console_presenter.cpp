/*
 * Fills the debug console and decides when it opens. On creation it replays the messages logged so
 * far and then subscribes the view to new ones. Each frame it checks the swipe and the key, and
 * Show refreshes status, commands and account id before the view appears.
 */
#include "client/features/qa/console/ui/debug_console_presenter.h"

#include <optional>
#include <utility>

#include "base/text.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/account/player_info_storage.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

// The key that opens and closes the console also types its character into the selected field.
void EraseBackQuote(const InputSystem& input) {
  InputField* const field = input.Selected() ? input.Selected()->Get<InputField>() : nullptr;
  if (field) field->SetText(ReplaceAll(field->GetText(), "`", ""));
}

}  // namespace

void DebugConsolePresenter::OnCreated() {
  View->Hide();
  for (const auto& each : _log.LogMessages()) View->AddLog(each);
  _log.LogMessageReceived += {&*View, &DebugConsoleView::AddLog};
}

void DebugConsolePresenter::OnUpdate(float) {
  constexpr float kEdge = 0.1f;
  constexpr float kSwipe = 0.2f;
  const auto& input = Engine::Current().Get<InputSystem>();
  const float place = input.PrimaryPosition().X / static_cast<float>(Platform::Get<IScreen>().Width());
  if (input.PrimaryPressed() && place < kEdge) _swipeStart = place;
  if (input.PrimaryReleased()) {
    // Every release ends the swipe, whether it opened the console or not. Pressed at 0.05 and
    // released at 0.3, it has covered 0.25 and opens; released at 0.2, it has covered only 0.15.
    const auto start = std::exchange(_swipeStart, std::nullopt);
    if (start && place - *start > kSwipe) Show();
  }
  if (input.KeyPressed(Key::BackQuote)) {
    EraseBackQuote(input);
    View->IsShown() ? Hide() : Show();
  }
}

void DebugConsolePresenter::Show() {
  View->SetWebsocketStatus("VANTOR WS", _messaging.IsConnectedAndSubscribed());
  // Must come before SetGameAccountId, which looks up its button's command among these.
  if (!View->HasDebugCommands()) View->SetDebugCommands(debug::DebugCommandFinder::Find(_container));
  View->SetGameAccountId(_player.GameAccountId());  // unknown early in the start, and another one after a sign-in
  View->Show();
}

}  // namespace qs::qa

template class qs::KnownComponent<qs::qa::DebugConsolePresenter>;
