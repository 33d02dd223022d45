namespace Vorn.Data.Master;

partial class JobGroup
{
    /// <summary>1 when the job may; 0 for a job or group that does not exist.</summary>
    public static int GetJobAccept(JobGroup? jobGroup, int jobid) => jobGroup?.JobAcceptAt(jobid) ?? 0;
}
