#include "client/features/qa/console/impl/log_export.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>

#include "base/enum_name.h"
#include "base/text.h"
#include "base/time_format.h"
#include "client/core/device/java_calls.h"
#include "client/features/qa/profiling/engine_figures.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/graphics/graphics_device.h"

namespace qs::qa {
namespace {

// A message can hold anything, also a page's tags.
std::string Escaped(std::string_view text) {
  std::string escaped;
  for (const char each : text) {
    switch (each) {
      case '&':
        escaped += "&amp;";
        break;
      case '<':
        escaped += "&lt;";
        break;
      case '>':
        escaped += "&gt;";
        break;
      default:
        escaped += each;
    }
  }
  return escaped;
}

std::string ClassOf(LogKind kind) {
  switch (kind) {
    case LogKind::Error:
      return "header-error";
    case LogKind::Assert:
      return "header-assert";
    case LogKind::Warning:
      return "header-warning";
    case LogKind::Log:
      return "header-info";
    case LogKind::Exception:
      return "header-exception";
  }
  return "";
}

std::string RowOf(const ConsoleMessage& message) {
  const std::string time = FormatDateTime(message.Time, "G");
  return "<div class='log-row'><div class='header " + ClassOf(message.Kind) +
         "'><span class='selected-marker'></span><div class='time' title='" + time + "'>" + time +
         "</div><div class='header-text'>" + Escaped(Trim(message.Condition)) +
         "</div></div>\n<div class='stacktrace'>" + ReplaceAll(Escaped(message.Stacktrace), "\n", "<br>") +
         "</div></div>\n";
}

std::string TableOf(const EmailWriter::Facts& facts) {
  std::string table = "<table class='table'><tbody>\n";
  for (const auto& [key, value] : facts)
    table += "<tr><td>" + Escaped(key) + "</td><td>" + Escaped(value) + "</td></tr>\n";
  return table + "</tbody></table>\n";
}

EmailWriter::Facts GeneralInformation() {
  const DeviceFacts& device = Platform::Get<IDevice>().Facts;
  EmailWriter::Facts facts{{"Game version", device.ApplicationVersion}, {"Platform", EnumName(device.Platform)}};
  const char* const user = std::getenv("USER");
  if (user && *user) facts.emplace_back("Username", user);
  return facts;
}

EmailWriter::Facts HardwareInformation() {
  const DeviceFacts& device = Platform::Get<IDevice>().Facts;
  const GraphicsDevice& graphics = Engine::Current().Get<GraphicsDevice>();
  const auto yesOrNo = [](bool value) { return value ? "True" : "False"; };
  const bool isPhone = device.Platform == RuntimePlatform::Android;
  return {{"Operating System", device.OperatingSystem},
          {"Processor Type", ProcessorType()},
          {"Processor Count", std::to_string(device.ProcessorCount)},
          {"System Memory Size", std::to_string(device.MemoryMegabytes)},
          {"Graphics Memory Size", std::to_string(graphics.MemoryMegabytes)},
          {"Graphics Device Name", graphics.Name},
          {"Graphics Device Vendor", graphics.Vendor},
          {"Graphics Device ID", std::to_string(graphics.Id)},
          {"Graphics Device Vendor ID", std::to_string(graphics.VendorId)},
          {"Graphics Device Version", graphics.Version},
          {"Graphics Shader Level", std::to_string(graphics.ShaderLevel)},
          {"Supports Shadows", yesOrNo(graphics.HasShadows)},
          {"Supports Render Textures", "True"},
          {"Supports Render To Cubemap", yesOrNo(graphics.HasCubemapTargets)},
          {"Supports Image Effects", yesOrNo(graphics.HasImageEffects)},
          {"Supports 3D Textures", yesOrNo(graphics.HasVolumeTextures)},
          {"Supports Compute Shaders", yesOrNo(graphics.HasComputeShaders)},
          {"Supports Instancing", yesOrNo(graphics.HasInstancing)},
          {"Supports Sparse Textures", yesOrNo(graphics.HasSparseTextures)},
          {"Supported Render Target Count", std::to_string(graphics.RenderTargetCount)},
          {"Supports Stencil", "True"},
          {"Npot Support", graphics.NpotSupport},
          {"Device Name", device.Name},
          {"Device Model", device.Model},
          {"Supports Accelerometer", yesOrNo(isPhone)},
          {"Supports Gyroscope", yesOrNo(isPhone)},
          {"Supports Location Service", yesOrNo(isPhone)},
          {"Supports Vibration", yesOrNo(isPhone)},
          {"Device Type", isPhone ? "Handheld" : "Desktop"},
          {"Max Texture Size", std::to_string(graphics.MaxTextureSize)}};
}

// The page's own tags. A word that only begins with one of them counts too.
bool BeginsWithTag(std::string_view word) {
  static constexpr std::string_view kTags[] = {"html", "head", "link", "title",  "body",  "div",
                                               "br",   "ul",   "li",   "button", "input", "label",
                                               "span", "td",   "tr",   "tbody",  "meta",  "script"};
  return std::ranges::any_of(kTags, [word](std::string_view tag) { return word.starts_with(tag); });
}

bool IsOfWord(char each) { return each == '_' || std::isalnum(static_cast<unsigned char>(each)); }

}  // namespace

void EmailWriter::WriteToFile(const std::string& path, const std::deque<DebugConsoleLogListener::Message>& messages,
                              const Facts& gameInformation) const {
  std::string page = _header + '\n';
  for (const auto& each : messages) page += RowOf(*each);
  const std::string game = gameInformation.empty() ? "" : TableOf(gameInformation);
  std::string footer = _footer;
  for (const auto& [marker, content] : Facts{{"GENERAL INFORMATION", TableOf(GeneralInformation())},
                                             {"HARDWARE INFORMATION", TableOf(HardwareInformation())},
                                             {"SCREENSHOT", ""},
                                             {"SAVE FILE", ""},
                                             {"GAME INFORMATION", game}}) {
    footer = ReplaceAll(footer, "<!-- " + marker + " -->", content);
  }
  Platform::Get<IFiles>().Write(path, page + footer + '\n');
}

void SendEmail(const Email& email) {
  constexpr const char* kMail = "net.opencoding.console.Email";
  auto& files = Platform::Get<IFiles>();
  device::OsUtils::JavaCall(kMail, "beginEmail", email.ToAddress, email.Subject, email.Message, true);
  const std::string folder = JoinPath(Platform::Get<Folders>().TemporaryCache, "EmailAttachments");
  for (const std::string& each : email.Attachments) {
    const std::string copy = JoinPath(folder, FileNameOf(each));
    files.Write(copy, EscapeWordsInBrackets(files.Read(each)));
    device::OsUtils::JavaCall(kMail, "addAttachment", copy);
  }
  device::OsUtils::JavaCall(kMail, "finishEmail");
}

std::string EscapeWordsInBrackets(const std::string& page) {
  const std::size_t screenshot = page.find("id=\"screenshot-tab\"");
  const std::size_t end = screenshot == std::string::npos ? page.size() : page.rfind('\n', screenshot) + 1;
  std::string escaped;
  for (std::size_t at = 0; at < end;) {
    std::size_t close = at + 1;
    while (close < end && IsOfWord(page[close])) ++close;
    const std::string word = page.substr(at + 1, close - at - 1);
    if (page[at] == '<' && close < end && page[close] == '>' && !BeginsWithTag(word)) {
      escaped += "&lt;" + word + "&gt;";
      at = close + 1;
    } else {
      escaped += page[at++];
    }
  }
  return escaped + page.substr(end);
}

}  // namespace qs::qa
