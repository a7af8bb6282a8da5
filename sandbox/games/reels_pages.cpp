/*
 * Wraps the platform's web views so that an empty page can run a ReelsGame inside the program.
 * Every other page goes straight to the ordinary view. On the empty page, evaluated scripts first
 * bring the game's parameters, then the address that creates the game, and after that calls to it.
 * The frame event steps the game about thirty times a second and hands its messages to the
 * listeners of the page.
 */
#include "sandbox/games/reels_pages.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/text.h"
#include "engine/engine.h"
#include "engine/net/url.h"
#include "engine/platform.h"
#include "sandbox/games/reels_game.h"
#include "sandbox/games/script_calls.h"
#include "sandbox/walk/frame_costs.h"

namespace qs::sandbox {
namespace {

constexpr const char* kEmptyPage = "about:blank";
constexpr float kSecondsPerFrame = 1.0f / 30;

// The first web address in quotes. Empty if there is none.
std::string FindAddress(std::string_view script) {
  const std::size_t start = script.find("\"http");
  if (start == std::string_view::npos) return {};
  // The search starts after the opening quote. Both quotes stay in the piece, so that the JSON
  // parser reads it as a string and resolves its escapes.
  const std::size_t end = script.find('"', start + 1);
  return Json::Parse(script.substr(start, end + 1 - start)).As<std::string>();
}

ReelsGame::Parameters ReadQuery(const std::string& url) {
  ReelsGame::Parameters parameters;
  for (const std::string& each : Split(url.substr(url.find('?') + 1), '&')) {
    const std::size_t equals = each.find('=');
    parameters[each.substr(0, equals)] = UnescapeUrl(each.substr(equals + 1));
  }
  return parameters;
}

}  // namespace

// Listeners subscribe to this object alone, whichever side plays: the constructor passes on the
// events of the ordinary view, and OnFrame raises the same ones for the game.
class ReelsPages::Page final : public Object, public IWebView {
 public:
  explicit Page(std::shared_ptr<IWebView> ordinary) : _ordinary(std::move(ordinary)) {
    _ordinary->MessageReceived += {this, [this](const std::string& message) { MessageReceived(message); }};
    _ordinary->Failed += {this, [this](int code, const std::string& message) { Failed(code, message); }};
    _ordinary->PageStarted += {this, [this](const std::string& url) { PageStarted(url); }};
    _ordinary->PageLoaded += {this, [this](int status, const std::string& url) { PageLoaded(status, url); }};
  }

  void SetOptions(const WebViewOptions& options) override { _ordinary->SetOptions(options); }
  void SetFrame(const Rectangle& frame) override { _ordinary->SetFrame(frame); }
  void Show(float seconds) override { _ordinary->Show(seconds); }
  void Hide() override { _ordinary->Hide(); }
  void Stop() override { _ordinary->Stop(); }
  void ClearCache() override { _ordinary->ClearCache(); }
  void AddUrlScheme(const std::string& scheme) override { _ordinary->AddUrlScheme(scheme); }
  void RemoveUrlScheme(const std::string& scheme) override { _ordinary->RemoveUrlScheme(scheme); }

  void Load(const std::string& url) override {
    if (url != kEmptyPage) return _ordinary->Load(url);
    // The ordinary view never hears of the empty page. From here on Evaluate keeps scripts to
    // itself, and the page's events come with the next frame, not from within this call.
    _isEmpty = true;
    Engine::Current().At(Moment::Begin) += {this, &Page::OnFrame};
  }

  void Evaluate(const std::string& script, AnswerCallback answered) override {
    if (!_isEmpty) return _ordinary->Evaluate(script, std::move(answered));
    if (_hasCrashed) return;
    if (_game) {
      for (const ScriptCall& each : ReadScriptCalls(script)) _game->Handle(each);
      return;
    }
    // One script has the game's parameters in such an address, and the next loads the game from there.
    const std::string address = FindAddress(script);
    // The parameters must be here before the game is created, because its constructor reads them.
    // The game's messages are collected, not raised at once, so no listener runs in the middle of
    // the game's work.
    if (address.find('?') != std::string::npos) {
      _parameters = ReadQuery(address);
    } else if (!address.empty()) {
      _game.emplace(address, _parameters, [this](std::string message) { _messages.push_back(std::move(message)); });
    }
  }

  void Crash() { _hasCrashed = true; }

 private:
  void OnFrame() {
    if (_hasCrashed) return;
    if (!std::exchange(_isLoaded, true)) {
      PageStarted(kEmptyPage);
      PageLoaded(200, kEmptyPage);
    }
    _secondsSinceFrame += Engine::Current().Time().Delta;
    if (!_game || _secondsSinceFrame < kSecondsPerFrame) return;
    // The game gets all the time since its last step. At 60 frames a second, that is every second
    // frame with about 0.033 seconds.
    FrameCosts::LeaveOut([this] { _game->Step(std::exchange(_secondsSinceFrame, 0.0f)); });
    // A listener may evaluate a script that makes the game send more. The list is moved out first,
    // so those messages wait for the next step and do not disturb this loop.
    for (const std::string& each : std::exchange(_messages, {})) MessageReceived(each);
  }

  const std::shared_ptr<IWebView> _ordinary;
  bool _isEmpty = false;
  bool _isLoaded = false;
  bool _hasCrashed = false;
  ReelsGame::Parameters _parameters;
  std::optional<ReelsGame> _game;
  std::vector<std::string> _messages;
  float _secondsSinceFrame = 0;
};

std::shared_ptr<ReelsPages> ReelsPages::Install() {
  // The current web views must be fetched before the next line replaces them, as the new ones
  // create their ordinary pages through them.
  auto pages = std::make_shared<ReelsPages>(Platform::Share<IWebViews>());
  Platform::Use<IWebViews>(pages);
  return pages;
}

std::shared_ptr<IWebView> ReelsPages::Create(const WebViewOptions& options) {
  const auto page = Make<Page>(_others->Create(options));
  _last = page;
  return page;
}

void ReelsPages::Crash() {
  // The pointer is weak, so a page that the client has already dropped is not kept alive, and the
  // call does nothing.
  if (const auto page = _last.lock()) page->Crash();
}

}  // namespace qs::sandbox
