#pragma once

#include <vector>

#include "client/gui/effects/graphics/curve_path_point.h"

namespace qs::effects {

// A chain of cubic Bezier segments in the plane. Segment k runs from anchor k to the next one.
class CurvePath {
 public:
  static constexpr float kDefaultCurveScale = 10;

  CurvePath() = default;
  // A path of two anchors. They and all anchors added later are pinned to `parent`.
  CurvePath(RectTransform& parent, Camera* camera);

  RecordList<CurvePathPoint> CurvePoints{"CurvePoints"};
  // Templates may store these two; nothing computes or reads them.
  Setting<float> TotalApproximateLength{"TotalApproximateLength"};
  Setting<std::vector<float>> SectionsApproximateLength{"SectionsApproximateLength"};

  int PointCount() const { return static_cast<int>(CurvePoints.size()); }
  int SegmentCount() const;
  // Wraps an anchor's index around both ends.
  int LoopIndex(int index) const;
  // The point of a segment at a curve parameter from 0 to 1.
  Vector2 Evaluate(int segment, float t) const { return Evaluate(LoopIndex(segment), LoopIndex(segment + 1), t); }
  // Samples the curve between two anchors at even steps of its parameter, including both ends.
  std::vector<Vector2> SplitBezierCurve(int from, int to, int sections) const;

  void UpdatePointPositions();
  void SetCurvePathCamera(Camera* camera);

  bool IsClosed() const { return _isClosed; }
  void SetIsClosed(bool isClosed);
  // Whether every edit recomputes all handles.
  bool AutoSetControlPointsBool() const { return _autoSetControlPoints; }
  void SetAutoSetControlPointsBool(bool isOn);
  // Whether moving one handle turns the other to the opposite side.
  bool ConnectedHandles() const { return _connectedHandles; }
  void SetConnectedHandles(bool areConnected) { _connectedHandles = areConnected; }

  void AddSegment(Vector2 position);
  // The new anchor gets this index.
  void SplitSegment(Vector2 position, int index);
  // Does nothing if only two anchors are left.
  void DeleteSegment(int index);
  void MoveAnchorPoint(int index, Vector2 position);
  void MoveControlPoint(int index, Vector2 position, bool isRight);
  // Turns the other handle away from `position`, and keeps its length.
  void OffsetCounterpartHandle(int index, Vector2 position, bool isRight);
  // The neighbours wrap around even on an open path.
  void AutoSetAnchorControlPoints(int index);
  void AutoSetAllControlPoints();

 private:
  Vector2 Evaluate(int from, int to, float t) const;
  void FinishEdit();

  Setting<bool> _isClosed{"_isClosed"};
  Setting<bool> _autoSetControlPoints{"_autoSetControlPoints"};
  Setting<bool> _connectedHandles{"_connectedHandles", true};
  Ref<RectTransform> _parentTransform{"_parentTransform", Presence::Optional};  // needed only to add anchors
  Handle<Camera> _mainCamera;
};

}  // namespace qs::effects
