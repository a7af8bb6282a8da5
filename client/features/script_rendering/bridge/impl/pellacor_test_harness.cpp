/*
 * Opens a test harness page, whose URL is put together from the preferences, the device's facts
 * and the game's rectangle. The payload and the URL of the last creation are kept: the payload to
 * start again after a lost page, the URL to load the page for another build agent. The bridge is
 * made at the start instead of with the client's callback, so a game can be created from the test
 * button alone.
 */
#include "client/features/script_rendering/bridge/impl/pellacor_test_harness.h"

#include <netdb.h>
#include <unistd.h>

#include "base/log/log.h"
#include "base/text.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::script_rendering {
namespace {

constexpr float kHarnessTimeout = 10;
constexpr float kTestButtonSize = 100;
constexpr const char* kBuildAgentParameter = "&buildAgentHost=";

// This device's first address, or "localhost" if it has none.
std::string HostAddress() {
  // This text stays if the device's name or its address cannot be found.
  char text[NI_MAXHOST] = "localhost";
  char name[256] = {};
  addrinfo* found = nullptr;
  // One byte less than the buffer has, so that a name that is cut off still ends with a zero. Only
  // the first address found is used, in its numeric form.
  if (gethostname(name, sizeof(name) - 1) == 0 && getaddrinfo(name, nullptr, nullptr, &found) == 0) {
    getnameinfo(found->ai_addr, found->ai_addrlen, text, sizeof(text), nullptr, 0, NI_NUMERICHOST);
    freeaddrinfo(found);
  }
  return text;
}

// On Android the version is the third word: "Android OS 13 / API-33" gives "13". Elsewhere it is
// the last word, so "iOS 17.2" gives "17.2". The Mac editor and texts that are too short give
// "UNKNOWN".
std::string OperatingSystemVersion(const DeviceFacts& facts) {
  const auto words = Split(facts.OperatingSystem, ' ');
  if (facts.Platform == RuntimePlatform::Android) return words.size() > 2 ? words[2] : "UNKNOWN";
  return facts.Platform == RuntimePlatform::MacEditor || words.size() < 2 ? "UNKNOWN" : words.back();
}

std::string TestHarnessUrl(const Json& payload) {
  const DeviceFacts& facts = Platform::Get<IDevice>().Facts;
  const auto& preferences = Platform::Get<IPreferences>();
  const bool isAndroid = facts.Platform == RuntimePlatform::Android;
  const bool isIPhone = facts.Platform == RuntimePlatform::IPhone;
  const bool isPhone = TessalineCamera::IsPhone();

  const std::string harness = preferences.GetText("TestHarnessIP");
  const std::size_t colon = harness.find(':');
  // Without a colon the whole text is the address, because substr takes npos as "to the end". So
  // "devbox:8080" gives "devbox" and "8080", and "devbox" alone gets port 3000.
  const std::string address = harness.substr(0, colon);
  const std::string port = colon == std::string::npos ? "3000" : harness.substr(colon + 1);
  std::string environment = preferences.GetText("EnvId");
  if (environment.empty()) environment = "local";
  const std::string agent = facts.Model + "-" + HostAddress();

  std::string url = "http://" + address + ":" + port + "/env-" + environment + "/tools/test-harness/index.html";
  char separator = '?';
  // The first parameter follows a question mark and the later ones an ampersand. Spaces in the
  // values remain until LoadUrl replaces them.
  const auto add = [&](const std::string& name, const std::string& value) {
    url += separator + name + "=" + value;
    separator = '&';
  };
  add("envName", environment);
  add("agentName", agent);
  add("browser", "Engine " + facts.EngineVersion);
  add("browserVersion", preferences.GetText("TolvarVersion"));
  add("name", agent);
  add("os", isAndroid ? "Android" : isIPhone ? "iOS" : facts.OperatingSystem);
  add("osVersion", OperatingSystemVersion(facts));
  // Only this parameter knows computers. In the next two a computer counts as "android", and as a
  // phone or a tablet by what the camera says.
  add("type", !isAndroid && !isIPhone ? "Computer" : isPhone ? "Phone" : "Tablet");
  add("client_type", isIPhone ? "iphone" : "android");
  add("device_type", isPhone ? "phone" : "tablet");
  for (const char* name : {"gameWidth", "gameHeight", "gameX", "gameY"}) {
    add(name, std::to_string(IntegerOf(payload[name])));
  }
  add("runtime_device", isAndroid ? "chromium" : "webkit");
  add("deviceModel", facts.Model);
  add("deviceHost", address);
  return url;
}

}  // namespace

std::string PellacorConnectionTest::MessageFromLobby(const std::string& command, const std::string& payload) {
  if (command == "tolvarVersion") return VersionReply();
  if (command == "createGame") {
    CreateGame(payload);
    return {};
  }
  // The layer is destroyed at once, without the frames that a game of the client gets between the
  // stages. Creating and destroying both reply with an empty text.
  if (command == "destroyGame") {
    TessalineNativeFactory::Destroy();
    return {};
  }
  return Bridge() ? Bridge()->SendCommandToGame(command, payload) : PageBridge::kRefused;
}

void PellacorConnectionTest::CreateGame(const std::string& payload) {
  _payload = payload;
  // The test button sends an empty payload, which stands for an empty configuration and is not
  // parsed.
  const Json configuration = payload.empty() ? Json() : Json::Parse(payload);
  SetUpLayer(configuration);
  _url = TestHarnessUrl(configuration);
  LoadUrl();
}

// The injection parameters are empty because the page brings its own games. Large pipes are always
// asked for, as no manifest is consulted.
void PellacorConnectionTest::LoadUrl() { OpenPage(ReplaceAll(_url, " ", "%20"), "", true); }

void PellacorConnectionTest::ReloadUrl(const std::string& agentAddress) {
  Log::Info(this, "Loading Url again");
  // An earlier agent is cut off first, so repeated calls do not pile up parameters:
  // "...&buildAgentHost=a" becomes "...&buildAgentHost=b". If there is none yet, find returns npos
  // and the whole URL is kept. The parameter has to stay the last one, since everything after it
  // is cut too.
  _url = _url.substr(0, _url.find(kBuildAgentParameter)) + kBuildAgentParameter + agentAddress;
  LoadUrl();
}

void PellacorConnectionTest::WatchdogStart() {
  // A running watch goes on with its round, so repeated calls do not postpone its end.
  if (IsWatching()) return;
  Log::Info(this, "Starting watch dog");
  StartWatchdog(kHarnessTimeout);
}

void PellacorConnectionTest::HandleLostPage() {
  Log::Warn(this, "watchdog timer tripped!!");
  Log::Info(this, "handle Webview Recovery");
  DropPage();
  // The argument is the member that CreateGame assigns to, and a string assigned to itself keeps
  // its text.
  CreateGame(_payload);
}

void PellacorConnectionTest::Dispose() {
  if (IsWatching()) Log::Info(this, "Stopping watch dog");
  // The files are reached through the owner, so they are cleaned up before it is destroyed below.
  if (auto* files = Owner().Get<TessalineFiles>()) files->CleanUp();
  PageConnection::Dispose();
  Destroy(Owner());
}

void PellacorConnectionTest::ShowTestButton() {
  GameObject& canvas = Owner().AddChild("TestButton");
  canvas.Add<Canvas>();
  canvas.Add<GraphicRaycaster>();
  GameObject& button = canvas.AddChild("test");
  // The anchors and the pivot name the same corner and the offset is zero, so the button sits
  // exactly in that corner of the canvas.
  button.Rect().SetAnchors({0, 1}, {0, 1});
  button.Rect().SetPivot({0, 1});
  button.Rect().SetSizeDelta({kTestButtonSize, kTestButtonSize});
  button.Rect().SetAnchoredPosition({0, 0});
  button.Add<Text>().SetText("test");
  button.Add<Button>().Clicked += {this, [this] { CreateGame(""); }};
}

void PellacorConnectionTest::OnStart() {
  MakeBridge();
  ShowTestButton();
}

void PellacorConnectionTest::OnUpdate(float seconds) {
  // A frame of 0.02 seconds gives 50. A frame without duration gives 0 instead of a division by
  // zero.
  _fps = seconds > 0 ? 1 / seconds : 0;
  // DropPage shuts the page's messages out; this lets them in again with the next frame.
  if (Bridge()) Bridge()->Prepare();  // whatever has failed
  if (HasExternalTouches()) return;
  const auto& input = Engine::Current().Get<InputSystem>();
  // Only the start and the end of a press are sent, with nothing for the movement between them. If
  // both fall into one frame, they still go out in this order.
  if (input.PrimaryPressed()) HandleTouch(input.PrimaryPosition(), TouchPhase::Began);
  if (input.PrimaryReleased()) HandleTouch(input.PrimaryPosition(), TouchPhase::Ended);
}

}  // namespace qs::script_rendering
