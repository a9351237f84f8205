using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>What has changed on a field in the real world.</summary>
public class ArSimpleFieldUpdateVo
{
    public string field_id;
    public List<UpdataVo> opt_list;

    public class UpdataVo
    {
        public int opt_type;
        public IUpdateVo opt_data;
    }

    public interface IUpdateVo;

    public class UpdateSimpleType : IUpdateVo
    {
        public ArSimpleFileStatInfo state_info;
    }

    public class UpdateSwapType : IUpdateVo
    {
        public string use_object;
        public int use_pos;
        public ArSimpleFileStatInfo state_info;
    }

    public class UpdatePropType : IUpdateVo
    {
        public string object_id, asset_id;
        public ArSimpleFileStatInfo state_info;
        public List<FieldUserPropItemVo> recycle_object_list;
    }

    public class RecyclePropType : IUpdateVo
    {
        public ArSimpleFileStatInfo state_info;
        public List<FieldUserPropItemVo> recycle_object_list;
    }
}
