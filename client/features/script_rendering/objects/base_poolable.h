#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/frames/transformable.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {

class IMaskInstance;
struct TransformCommand;

// The engine object of a sprite or a text. It rests in a pool while it is not used.
class BasePoolable : public Object, public ITranformable {
 public:
  static constexpr int kRenderingLayer = 16;  // of all objects of the layer

  std::uint32_t Id = 0;  // the element that it shows

  GameObject* EngineRef() const override { return _engineRef.Get(); }
  void SetZDepth(float depth) override;
  // If the object is visible, its stencil mask draws itself in this frame.
  void FinalizeFrame() override;

  // Hides the object at the start of a full frame. Returns true if it has been hidden for so long that it may be
  // released.
  bool SetInactive();
  // Releases what it draws and hides it, before it goes back to the pool.
  void Sleep();
  // Destroys its engine objects.
  void Dispose();

 protected:
  explicit BasePoolable(int sleepAfterFrames);

  void SetRoot(GameObject& root);
  // Whether the list of transforms differs from the one that was laid out last. Null means that there is none.
  bool NeedToRelayout(const TransformCommand* transforms);
  // Makes an engine object for each transform, each inside the one before.
  void HandleComplexTransform(const TransformCommand* transforms);
  void ApplyTransforms(const TransformCommand& transforms);
  void Place(Vector3 position, Quaternion rotation, Vector3 scale);

  void SetColor(const Color& color);
  // Writes the mask's rectangle into the mesh. A stencil mask clips by the material instead. May be null.
  void ClipBy(const IMaskInstance* mask);
  virtual void ReleaseInternals();

  Handle<MeshRenderer> _meshRenderer;
  std::shared_ptr<Mesh> _mesh;
  std::weak_ptr<IMaskInstance> _activeMaskInstance;  // expires when the mask is unloaded
  bool _updatedThisFrame = false;
  int _inactiveCount = 0;

 private:
  const int _sleepAfterFrames;
  Handle<GameObject> _engineRef;
  Handle<GameObject> _rootObject;
  std::vector<Handle<GameObject>> _transformList;  // the outermost first
  float _transformSignature = 0;
  Vector3 _localPosition;
};

}  // namespace qs::script_rendering
