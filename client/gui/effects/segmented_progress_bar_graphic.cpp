/*
 * Draws part of a ring as segments with gaps, each made of a start cap, a row of quads and an end
 * cap. Draw works out where each segment lies, DrawSegment steps along it and DrawQuad places a
 * piece of the sprite on the ring. Positions are shares of the full circle, and lengths are
 * converted to them at the outer radius.
 */
#include "client/gui/effects/segmented_progress_bar_graphic.h"

#include <algorithm>
#include <numbers>

namespace qs::effects {
namespace {

constexpr float kFullCircle = 2 * std::numbers::pi_v<float>;
constexpr float kSeam = 0.0001f;  // how far a cap overlaps its segment

// Share 0 is at the top and 0.25 at the right, so shares grow clockwise.
Vector2 OnCircle(float share, float radius) {
  return Vector2{std::sin(kFullCircle * share), std::cos(kFullCircle * share)} * radius;
}

}  // namespace

float SegmentedProgressBarGraphic::Radius() const { return Rect().Size().X / 2; }
float SegmentedProgressBarGraphic::ShareOfCircle(float length) const { return length / (kFullCircle * Radius()); }

void SegmentedProgressBarGraphic::Draw(VertexBuffer& buffer) {
  // Each of these is a divisor further on.
  if (Subdivision == 0 || TotalSegmentCount == 0 || Radius() == 0) return;
  const float halfGap = ShareOfCircle(Gap) / 2;
  const auto count = static_cast<float>(*TotalSegmentCount);
  for (int i = StartSegment; i < std::min(*EndSegment, *TotalSegmentCount); ++i) {
    DrawSegment(buffer, static_cast<float>(i) / count + halfGap, static_cast<float>(i + 1) / count - halfGap);
  }
}

void SegmentedProgressBarGraphic::DrawSegment(VertexBuffer& buffer, float start, float end) const {
  const float cap = ShareOfCircle(Width);
  // The step is a share of the whole circle, not of the segment: with a subdivision of 100, a
  // segment from 0.1 to 0.2 gets 10 quads.
  const float step = 1 / static_cast<float>(*Subdivision);
  const float middleFrom = Clamp01(UvOffset->X);
  const float middleTo = Clamp01(UvOffset->Y);

  float at = start + kSeam;
  if (!DrawQuad(buffer, start - cap * UvOffset->X, at, 0, middleFrom) || !(at < end)) return;
  for (bool isLast = false; !isLast;) {
    isLast = at + step >= end;
    const float next = isLast ? end - kSeam : at + step;
    // A step too small to change `at` makes DrawQuad return false, which ends a loop that would
    // otherwise never finish.
    if (!DrawQuad(buffer, at, next, middleFrom, middleTo)) return;
    at = next;
  }
  DrawQuad(buffer, at, at + cap * (1 - UvOffset->Y), middleTo, 1);
}

bool SegmentedProgressBarGraphic::DrawQuad(VertexBuffer& buffer, float from, float to, float spriteFrom,
                                           float spriteTo) const {
  const Vector4 uv = Sprite ? Sprite->OuterUv() : Vector4();
  const float uFrom = Lerp(uv.X, uv.Z, spriteFrom);
  const float uTo = Lerp(uv.X, uv.Z, spriteTo);
  const float outer = Radius();
  const float inner = outer - Width;
  const Color32 color = *Tint;
  buffer.AddQuad({{{OnCircle(from, outer), color, {uFrom, uv.Y}},
                   {OnCircle(from, inner), color, {uFrom, uv.W}},
                   {OnCircle(to, inner), color, {uTo, uv.W}},
                   {OnCircle(to, outer), color, {uTo, uv.Y}}}});
  return to > from;
}

}  // namespace qs::effects
