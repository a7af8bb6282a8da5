/*
 * Plays the phone's browser view with a canvas in the client's own scene. Loading goes through the
 * main thread's queue, and _words, the text on the page, also tells whether a queued arrival is
 * still wanted. The canvas is drawn when the page is first shown, so a load may finish before or
 * after there is anything to see.
 */
#include "sandbox/phone/web_pages.h"

#include <set>
#include <utility>

#include "base/main_thread.h"
#include "base/text.h"
#include "engine/engine.h"
#include "engine/graphics/sorting.h"
#include "engine/input/screen.h"
#include "engine/net/url.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::sandbox {
namespace {

constexpr int kAboveTheClient = 1000;
constexpr int kHostNotFound = -2;
constexpr Color kInk{0.05f, 0.04f, 0.1f, 1};

bool CanLoad(const std::string& address) {
  const auto url = Url::Parse(address);
  // An address that cannot be parsed counts as unreachable, too.
  return url && !url->Host.ends_with(".invalid");
}

// Whether the page has the functions that the script looks for. Other scripts return nothing.
std::string ResultOf(const std::string& script) {
  if (script.find("typeof ") == std::string::npos) return {};
  // Removes the known function and looks for others. "typeof setAudioEnabled === 'function'"
  // leaves no "typeof " and gives "true", while a second check of another function gives "false"
  // for the whole script.
  const std::string unknown = ReplaceAll(script, "typeof setAudioEnabled ", "");
  return unknown.find("typeof ") == std::string::npos ? "true" : "false";
}

}  // namespace

class WebPages::Page final : public Object, public IWebView {
 public:
  // The scene holds the canvas, so it would stay on the screen without the page.
  ~Page() override {
    if (_canvas) Destroy(*_canvas);
  }

  void SetOptions(const WebViewOptions&) override {}
  void SetFrame(const Rectangle& frame) override { _frame = frame; }
  void Show(float) override {
    if (!_canvas) Draw();
    _canvas->SetActive(true);
  }
  void Hide() override {
    if (_canvas) _canvas->SetActive(false);
  }

  void Load(const std::string& url) override {
    // Set before the arrival is queued, because Arrive() compares it with its own address.
    _words = url;
    MainThread::Post({this, [this, url] { Arrive(url); }});
  }
  void Stop() override { _words.clear(); }
  void ClearCache() override {}
  void AddUrlScheme(const std::string& scheme) override { _schemes.insert(scheme); }
  void RemoveUrlScheme(const std::string& scheme) override { _schemes.erase(scheme); }

  void Evaluate(const std::string& script, AnswerCallback answered) override {
    if (!answered) return;
    MainThread::Post({this, [answered = std::move(answered), result = ResultOf(script)] {
                        const WebViewAnswer answer{.Identifier = "page", .ResultCode = "0", .Data = result};
                        answered(&answer);
                      }});
  }

  void Follow(const std::string& address) {
    // The scheme is what precedes the first colon; an address without a colon is compared as a
    // whole.
    if (!_schemes.contains(address.substr(0, address.find(':')))) return Load(address);
    MainThread::Post({this, [this, address] { MessageReceived(address); }});
  }

 private:
  void Arrive(const std::string& url) {
    if (_words != url) return;  // stopped, or replaced by another page
    const bool isFound = CanLoad(url);
    // Kept in _words as well, so that a page drawn later shows the failure.
    if (!isFound) _words = "This page cannot be reached:\n" + url;
    if (_text) _text->SetText(_words);
    if (!isFound) return Failed(kHostNotFound, "The host was not found");
    PageStarted(url);
    PageLoaded(200, url);
  }

  void Draw() {
    GameObject& canvas = Engine::Current().GetScene().Create("WebPage");
    Canvas& front = canvas.Add<Canvas>();
    front.SortingLayer = Engine::Current().Get<SortingLayers>().Names.back();
    front.SortingOrder = kAboveTheClient;
    canvas.Add<GraphicRaycaster>();
    const Vector2 screen = Platform::Get<IScreen>().Size();
    GameObject& paper = canvas.AddChild("Paper");
    // The frame counts Y from the top, anchors count from the bottom. On a screen 1000 high, a
    // frame at 100 with a height of 300 reaches from 0.6 to 0.9.
    const float top = 1 - _frame.Y / screen.Y;
    Place(paper, {_frame.X / screen.X, top - _frame.Height / screen.Y}, {_frame.XMax() / screen.X, top});
    paper.Add<Image>();  // takes the touches, too

    GameObject& words = paper.AddChild("Words");
    Place(words, {0.05f, 0.05f}, {0.95f, 0.95f});
    Text& text = words.Add<Text>();
    text.TextAlignment = Alignment::MiddleCenter;
    text.HasTags = false;
    text.CatchesTouches = false;
    text.SetColor(kInk);
    text.SetText(_words);
    _canvas = &canvas;
    _text = &text;
  }

  static void Place(GameObject& part, Vector2 min, Vector2 max) {
    part.Rect().SetAnchors(min, max);
    // Without extra size or offset, the part fills exactly the area between its anchors.
    part.Rect().SetSizeDelta({});
    part.Rect().SetAnchoredPosition({});
  }

  Rectangle _frame;
  std::string _words;
  std::set<std::string> _schemes;
  Handle<GameObject> _canvas;
  Handle<Text> _text;
};

std::shared_ptr<IWebView> WebPages::Create(const WebViewOptions&) {
  const auto page = Make<Page>();
  // Held weakly: the page lives as long as its user keeps it, and afterwards Follow() does
  // nothing.
  _last = page;
  return page;
}

void WebPages::Follow(const std::string& address) {
  if (const auto page = _last.lock()) page->Follow(address);
}

}  // namespace qs::sandbox
