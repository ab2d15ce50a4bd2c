#include "game/farm/visuals/RandomDistributionScript.h"

#include <algorithm>
#include <filesystem>
#include <numeric>

#include "engine/core/Random.h"
#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/input/Collider.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"

namespace game {

COMPONENT(RandomDistributionScript)

namespace {

/// The sequence's first points lie in rows.
constexpr int FirstHaltonIndex = 20;
constexpr int RejectionsPerCopy = 10;

std::string NameOfTemplate(const std::string& path) {
    return std::filesystem::path(path).stem().string();
}

}  // namespace

void RandomDistributionScript::Create() {
    if (const char* obstacle = Obstacle())
        return spdlog::warn(Problem("", obstacle));

    if (rotationType == RotationType::NormalUp && !projectToSurface) {
        spdlog::warn(Problem("rotationType", "Project to Surface must be true for this option to work."));
        rotationType = RotationType::None;
    }
    poolWeight.resize(pool.size(), 1);
    std::vector<Node*> groups;
    for (const std::string& path : pool)
        groups.push_back(Node::Create(NameOfTemplate(path) + " Group", GetNode()));

    Random random(seed == -1 ? Random::Shared().Range(0, INT32_MAX) : seed);
    for (int placed = 0, rejected = 0; placed < amount;) {
        const Vec3 candidate = Candidate(placed + rejected, random);
        const Vec2 mapPosition = FindMapPosition(candidate);
        const bool isMasked = IsMasked(mapPosition, random);
        if (const std::optional<Hit> ground = isMasked ? std::nullopt : GroundBelow(candidate)) {
            const int index = GetPrefabIndex(random.Range(0.0f, 1.0f));
            Node& copy = *Instantiate(pool[index], groups[index]);
            copy.SetName(NameOfTemplate(pool[index]));
            copy.SetPosition(ground->Point);
            Vary(copy, mapPosition, ground->Normal, random);
            ++placed;
        } else if (++rejected > RejectionsPerCopy * amount) {
            spdlog::warn(Problem("", isMasked ? "Not able to find valid positions. Try a different map"
                                              : "Not able to find valid positions. Try a different map or disable "
                                                "Project to surface."));
            break;
        }
    }

    if (combineMeshes) {
        for (Node* group : groups)
            OptimizeMeshes(*group);
    }
}

const char* RandomDistributionScript::Obstacle() const {
    if (!distributionMap)
        return "Some or all public variables is null.";
    if (pool.empty() || !std::ranges::all_of(pool, [](const std::string& path) { return !!Load<Template>(path); }))
        return "Object pool not fully populated";
    if (distributionMap->Width() < 2 || distributionMap->Height() < 2)
        return "Distribution map resolution unde 2 is not supportet";
    return nullptr;
}

Vec3 RandomDistributionScript::Candidate(int attempt, Random& random) const {
    const int index = FirstHaltonIndex + attempt;
    return bounds * (distributionType == DistributionType::HaltonSequence
                         ? Vec3{HaltonSequence(index, 2), 1, HaltonSequence(index, 3)}
                         : Vec3{random.Range(0.0f, 1.0f), 1, random.Range(0.0f, 1.0f)});
}

bool RandomDistributionScript::IsMasked(Vec2 mapPosition, Random& random) const {
    if (maskType == MaskType::None)
        return false;
    const float value = FindMapValue(mapPosition, maskChannel);
    return value < maskThreshold || (maskType == MaskType::Density && !random.Chance(value));
}

std::optional<Hit> RandomDistributionScript::GroundBelow(Vec3 candidate) const {
    const Node& node = *GetNode();
    if (projectToSurface)
        return CastRay({node.ToWorld(candidate), -node.Up()}, {.MaxDistance = bounds.y});
    return Hit{.Point = node.ToWorld({candidate.x, 0, candidate.z}), .Normal = Axis::Up};
}

void RandomDistributionScript::Vary(Node& copy, Vec2 mapPosition, Vec3 normal, Random& random) const {
    const auto share = [&](EditType source, ChannelType channel) {
        return source == EditType::Map ? FindMapValue(mapPosition, channel) : random.Range(0.0f, 1.0f);
    };
    if (colorType != EditType::None)
        SetColor(copy, Color::FromVec4(glm::mix(colorMin.ToVec4(), colorMax.ToVec4(), share(colorType, colorChannel))));
    if (scaleType != EditType::None)
        copy.SetLocalScale(Vec3(glm::mix(scaleMin, scaleMax, share(scaleType, scaleChannel))));

    const auto within = [&](float degrees) { return random.Range(-degrees, degrees); };
    const Quat turn = FromEuler({within(rotationDeltaX), within(rotationDeltaY), within(rotationDeltaZ)});
    switch (rotationType) {
        case RotationType::None: return copy.SetEuler(Vec3(0));
        case RotationType::LocalUp: return copy.SetLocalRotation(turn);
        case RotationType::WorldUp: return copy.SetRotation(turn);
        case RotationType::NormalUp: return copy.SetRotation(Quat(Axis::Up, normal) * turn);
    }
}

void RandomDistributionScript::SetColor(Node& copy, Color color) const {
    Body* body = copy.Get<Body>();
    if (!body || !body->GetMesh())
        return spdlog::warn(Problem("pool", "Mesh not found!"));
    if (!applyVertexColor) {
        body->Tint = color;
        return;
    }
    const auto painted = std::make_shared<Mesh>(*body->GetMesh());
    for (Mesh::Vertex& vertex : painted->Vertices)
        vertex.Rgba = ToPixel(color);
    body->SetMesh(painted);
}

void RandomDistributionScript::OptimizeMeshes(Node& group) {
    const auto merged = std::make_shared<Mesh>();
    const Mat4 intoGroup = glm::inverse(group.WorldMatrix());
    bool castsShadow = false;
    for (Body* body : group.GetAllBelow<Body>()) {
        if (body->GetMesh())
            merged->Append(*body->GetMesh(), intoGroup * body->GetNode()->WorldMatrix(), body->Tint);
        castsShadow |= body->CastsShadow;
        body->Destroy();
    }

    // A copy stays only for what else it carries, such as a collider.
    for (Node* copy : std::vector(group.Children())) {
        if (!copy->GetBelow<Component>(Search::All))
            copy->Destroy();
    }
    if (merged->Indices.empty())
        return;
    Body* whole = group.Add<Body>();
    whole->SetMesh(merged);
    whole->CastsShadow = castsShadow;
}

float RandomDistributionScript::HaltonSequence(int index, int haltonBase) {
    float result = 0;
    for (float digit = 1; index > 0; index /= haltonBase)
        result += (digit /= haltonBase) * (index % haltonBase);
    return result;
}

Vec2 RandomDistributionScript::FindMapPosition(Vec3 position) const {
    const Vec2 share(InverseLerp(0, bounds.x, position.x), InverseLerp(0, bounds.z, position.z));
    return share * (Vec2(distributionMap->Size()) - (filterType == FilterType::Bilinear ? 1.0f : 0.0f));
}

float RandomDistributionScript::FindMapValue(Vec2 mapPosition, ChannelType channel) const {
    const glm::ivec2 corner(mapPosition);
    const auto pixel = [&](int x, int y) {
        return distributionMap->At(corner.x + x, corner.y + y).ToVec4()[static_cast<int>(channel)];
    };
    const Vec2 past = filterType == FilterType::Bilinear ? glm::fract(mapPosition) : Vec2(0);
    const float value =
        glm::mix(glm::mix(pixel(0, 0), pixel(1, 0), past.x), glm::mix(pixel(0, 1), pixel(1, 1), past.x), past.y);
    return inverted ? 1 - value : value;
}

int RandomDistributionScript::GetPrefabIndex(float draw) const {
    const float total = std::accumulate(poolWeight.begin(), poolWeight.end(), 0.0f);
    float sum = 0;
    for (int index = 0; index < std::ssize(poolWeight); ++index) {
        // Where nothing has a weight, all are equally likely.
        sum += total > 0 ? poolWeight[index] / total : 1.0f / poolWeight.size();
        if (draw < sum)
            return index;
    }
    return 0;
}

}  // namespace game
