/*
 * Turns Markdown links in a label's text into the label's own link markup and opens the address of
 * a clicked link. Modify writes the address into the link tag, and Click reads it back from there
 * as the link's id. The label components pass text through this on its way in and create the
 * modifier on first use.
 */
#include "client/features/notices/library/markdown_links.h"

#include <algorithm>
#include <cmath>

#include "base/format.h"
#include "base/text.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::notices::library {
namespace {

using FoundLinks = std::vector<notices::InTextHyperLink>;

// Replacing everywhere takes a pass over the text for each link, which only a short text can afford.
constexpr std::size_t kMaxBytesToReplaceEverywhere = 16 * 1024;

std::string MarkupOf(const notices::InTextHyperLink& link) {
  return Format("<color=\"blue\"><link=\"{0}\">{1}</link></color>", link.Link, link.Text);
}

// Also replaces a copy of a link that stands inside a longer one, as in "[a](http://a) ([a](http://a))".
std::string ReplaceEverywhere(const std::string& text, const FoundLinks& links) {
  std::string modified = text;
  for (const auto& each : links) {
    const std::size_t start = each.StartOfHyperlinkIndex();
    // The end index is inclusive, hence the + 1. The piece is cut from the original text, because
    // the indexes no longer fit the modified one.
    modified = ReplaceAll(modified, text.substr(start, each.EndOfHyperlinkIndex() + 1 - start), MarkupOf(each));
  }
  return modified;
}

// Needs the links in ascending order and without overlap. For a link from index 4 to 16 it copies
// 0 to 3, appends the markup and goes on at 17.
std::string ReplaceWhereFound(const std::string& text, const FoundLinks& links) {
  std::string modified;
  std::size_t done = 0;
  for (const auto& each : links) {
    modified.append(text, done, each.StartOfHyperlinkIndex() - done).append(MarkupOf(each));
    done = each.EndOfHyperlinkIndex() + 1;
  }
  return modified.append(text, done);
}

}  // namespace

std::string InTextHyperLink::RichLink() const {
  // Clamping keeps each channel at two hex digits: 1.2 gives FF, where 306 would need three. Blue
  // (0, 0, 1) becomes 0000FF.
  const auto byte = [](float channel) { return static_cast<int>(std::nearbyint(std::clamp(channel, 0.f, 1.f) * 255)); };
  return Format("<link=\"{0}\"><color=#{1:X2}{2:X2}{3:X2}>{4}</color></link>", Id, byte(LinkColor.R), byte(LinkColor.G),
                byte(LinkColor.B), Text);
}

MarkdownLinksModifier::MarkdownLinksModifier(Text* target, Camera* mainCamera) : _target(target), _camera(mainCamera) {
  if (!target) throw ArgumentException("target is missing");
  if (!mainCamera) throw ArgumentException("mainCamera is missing");
}

std::string MarkdownLinksModifier::Modify(const std::string& text) const {
  const FoundLinks links = HyperlinkUtil::GetHyperlinks(text, HyperlinkUtil::AddressEnd::LastParenthesisOfWord);
  return text.size() <= kMaxBytesToReplaceEverywhere ? ReplaceEverywhere(text, links) : ReplaceWhereFound(text, links);
}

std::optional<TextLink> MarkdownLinksModifier::TryGetIntersectingLink(Vector2 pointerPosition) const {
  return _target->FindLink(pointerPosition, _camera.Get());
}

void MarkdownLinksModifier::Click(Vector2 pointerPosition) const {
  if (const auto link = TryGetIntersectingLink(pointerPosition)) Platform::Get<IDevice>().OpenUrl(link->Id);
}

void RichLabelModifier::OnCreated() {
  if (!Target) Target = &Owner().GetOrAdd<Text>();
}

void RichLabelTextModifier::OnCreated() {
  // Must come first, as GetText needs the Target that the base class fills in.
  RichLabelModifier::OnCreated();
  _lastText = GetText();
}

void RichLabelTextModifier::SetText(const std::string& text) {
  // Compares with the text last passed in, since the label itself holds the modified text after a
  // change.
  if (text == _lastText) return;
  _lastText = text;
  SetTextInternal(text);
}

const MarkdownLinksModifier& RichLabelMarkdownLinks::Modifier() {
  // Created late because Target is set in OnCreated and the constructor throws without a main
  // camera. If it throws, the next call tries again.
  if (!_modifier) _modifier.emplace(Target.Get(), Camera::Main());
  return *_modifier;
}

}  // namespace qs::notices::library

template class qs::KnownComponent<qs::notices::library::RichLabelMarkdownLinks>;
