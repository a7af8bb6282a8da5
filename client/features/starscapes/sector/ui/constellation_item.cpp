/*
 * Places constellation items and the lines between them, and moves the selection mark to an item.
 * A click on an item's button is passed on as an event with the item's ID, which is read at the
 * time of the click, so Configure may come after OnCreated. Line points are relative to the line's
 * start, and the fog lays out its own lines with the same LayOutLine.
 */
#include "client/features/starscapes/sector/constellation_item.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/line_renderer.h"

namespace qs::starscapes {

void ConstellationItem::OnCreated() {
  _constellationButton->Clicked += {this, [this] { ConstellationItemClicked(_constellationId); }};
}

void ConstellationItem::Configure(int constellationId, Vector2 position) {
  _constellationId = constellationId;
  Rect().SetAnchoredPosition(position);
}

void ConstellationLineItem::Configure(Vector2 from, Vector2 to, int points) {
  LayOutLine(Owner(), from, to, points);
  if (!_band) return;
  // The band is optional. A way of (0, 50) turns it by 90 degrees and makes it 50 long.
  const Vector2 way = to - from;
  _band->SetLocalEuler({0, 0, std::atan2(way.Y, way.X) * 180 / std::numbers::pi_v<float>});
  _band->SetSize(Axis::Horizontal, way.Length());
}

void ConstellationSelectionIndicator::SetSelectedConstellation(const ConstellationItem& item) {
  Owner().SetParent(&item.Owner(), Placement::Local);
  Owner().SetActive(true);
}

std::vector<Vector3> PointsOnTheWay(Vector2 end, int count) {
  std::vector<Vector3> points;
  // At least one step, which avoids a division by zero. A count of 6 gives 5 steps and 6 points; a
  // count of 1 or less still gives both ends.
  const int steps = std::max(count - 1, 1);
  for (int i = 0; i <= steps; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(steps);
    points.push_back({end.X * share, end.Y * share, 0});
  }
  return points;
}

void LayOutLine(GameObject& line, Vector2 from, Vector2 to, int points) {
  line.Rect().SetAnchoredPosition(from);
  line.Rect().SetLocalRotation({});
  line.Rect().SetLocalScale({1, 1, 1});
  for (LineRenderer* each : line.GetAllInChildren<LineRenderer>()) each->Points = PointsOnTheWay(to - from, points);
}

}  // namespace qs::starscapes
