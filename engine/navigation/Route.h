#pragma once
#include "engine/navigation/NavMesh.h"

#include <optional>
#include <recastnavigation/DetourPathCorridor.h>

/// The way of one walker over the mesh, from where he stands to the point nearest to his destination.
/// Finding it takes long: until his turn comes he goes on along the old one.
class Route
{
public:
    explicit Route(NavMesh& mesh);

    /// Where he is from now on. If nobody can walk near there, he is nowhere.
    void PutDown(glm::vec3 position);
    bool IsOnMesh() const { return corridor.getFirstPoly() != 0; }

    void SetDestination(glm::vec3 destination);
    bool NeedsPath() const { return needsPath; }
    void FindPath();
    void FollowMesh();  // when that has changed
    float GetLength() const;
    float GetDirectLength() const;  // straight to its end: quickly found, and never more

    /// The place on his island that is nearest to that one, if it is near enough.
    std::optional<glm::vec3> FindNearest(glm::vec3 to, float within) const;

    struct Corner
    {
        glm::vec3 position;
        bool isLast;
    };
    Corner GetNextCorner();  // once a frame

    /// As far as the mesh lets him.
    void MoveTo(glm::vec3 position);
    glm::vec3 GetPosition() const;  // on the floor

private:
    MeshPoint GetPoint() const;
    void ChooseGoal();
    Corner FindNextCorner();

    NavMesh& mesh;
    dtPathCorridor corridor;
    glm::vec3 destination{0};
    MeshPoint goal;        // where he can get nearest to it
    glm::vec3 planned{0};  // the goal when the path was found
    bool needsPath = false;
    std::optional<Corner> nextCorner;  // until somebody must look for it again
    int framesUntilLook = 0;
    int looks = 0;
};
