#pragma once

namespace stage {

// Changes how everything below its object is drawn: a canvas, a mask, a group with a colour.
class Surrounding : public platform::Component {
public:
    ~Surrounding() override { Leave(); }

protected:
    void Enabled() override { Join(); }
    void Disabled() override { Leave(); }

private:
    void Join();
    void Leave();
};

}  // namespace stage
